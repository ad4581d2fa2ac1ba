// Movements as text: content/movement says how she stands, where her hands can be, and what she does.
//
//   way Mila weight=.8 handR=hip look=4,0,5         how this woman stands when nothing else is said
//   place hip on=Hips at=92,752,18 fingers=..       where a hand can be
//   wave 2.4 mood=happy                             a movement and its seconds
//     .5  weight=-.7 handL=high tilt=6              at half a second she is there; all else stays her own way
//     .8  handL=wave legs=other look+=9             `+=` adds to her own way; legs=other frees her other leg
//   wave 2 of=Noor                                  Noor does it like this
//
// She comes from her own way of standing and goes back to it, unless the movement says `loop` or `stay`.
// Feet stand where they are until a key moves or turns them: then they step.
#pragma once
#include <limits>
#include <memory>

#include "game/characters/figure/bones.h"

enum Channel {  // her left and what goes up or forward is positive; at her feet and hands, outwards is
  Weight,       // -1 on the right leg, 1 on the left one: hips, knees, shoulders follow
  Turn,         // all of her, feet too
  Down,         // into her knees
  Toes,         // heels off the floor, in degrees
  Sway,         // pushed aside, beyond what the weight does
  Bow,          // forwards
  Lean,
  Twist,  // shoulders against hips
  Shrug,
  LookSide,
  LookUp,
  Tilt,
  StepL,  // x, z and turn of each
  StepR = StepL + 3,
  ChannelCount = StepR + 3
};

struct HandPlace {
  std::string name;
  int on = Chest;  // the bone that it moves with
  Vector3 at;      // of the knuckles, or of the wrist where no fingers are given
  Vector3 fingers, palm, elbow{.25f, -.3f, -1};
  float curl[4] = {12, 20, 28, 10};  // index, middle, little finger, thumb
  bool touches = false;              // lies on her, whatever she wears
};
struct Grip {
  const HandPlace* place = nullptr;
  Vector3 shift;
};

constexpr float unsaid = std::numeric_limits<float>::quiet_NaN();
struct Said {  // a line of words: a key, or her own way
  Said() { value.fill(unsaid); }
  float time = 0, in = .55f;  // the change takes so long at most, before it is held
  std::array<float, ChannelCount> value;
  std::array<bool, ChannelCount> adds = {};  // to her own way: look+=10
  enum { Any, Own, Other } legs = Any;       // as in her own way, or with the other leg free
  Grip hand[2];
  std::string mood;
  float breath = 1;

  Said Mirrored() const;  // left and right exchanged
};

struct Movement {
  std::string name, of;               // of: the only one who does it so; nobody: everybody else
  float length = 0, go = 0;           // go: how far one round takes her
  bool loops = false, stays = false;  // stays: does not go back to her own way
  std::vector<Said> keys;
};

// All that a folder like content/movement says. Mistakes throw with file and line.
class Movements {
 public:
  explicit Movements(const std::string& folder);
  const Movement* Find(std::string_view name, std::string_view person = "") const;  // null when there is none
  const Said& WayOf(std::string_view person) const;  // the first one serves for who has none
  const std::vector<Movement>& All() const { return movements_; }

 private:
  friend class MovementReader;
  std::vector<std::unique_ptr<HandPlace>> places_;
  std::vector<std::pair<std::string, Said>> ways_;
  std::vector<Movement> movements_;
};
