// pets FOLDER                 makes the cat of the home, what it plays with, and all of their movements out of
//                             content/pets, and leaves them in FOLDER as the game reads them
// pets FOLDER PICTURE CLIP [FROM TO COUNT TURN]
//                             moments of a movement that was made, side by side
#include <cstdio>
#include <filesystem>
#include <optional>

#include "engine/motion/bone_clips.h"
#include "tools/pets/film.h"
#include "tools/pets/play.h"
#include "tools/pets/prop.h"
#include "tools/tailor/table/picture.h"

namespace {

// Used both to sample a play and to store its clip; the two have to agree or the movement runs at
// another speed.
constexpr float stepsPerSecond = 30;

// From drawing units to the game's space, against the parent.
std::vector<BonePose> Packed(const std::vector<BonePlace>& bones, const std::vector<ModelBone>& parents) {
  // Both lists go by the same bone numbers: `bones` holds absolute places, `parents` only says
  // what hangs on what.
  std::vector<BonePose> poses;
  for (size_t i = 0; i < bones.size(); ++i) {
    const int parent = parents[i].parent;
    const BonePlace above = parent < 0 ? BonePlace() : bones[size_t(parent)];
    // Undoing the parent's turn leaves the bone's own. Normalizing keeps rounding errors out of
    // the stored turn.
    const quat back = glm::inverse(above.turn), turn = glm::normalize(back * bones[i].turn);
    const vec3 at = back * (bones[i].at - above.at) * modelUnit;
    // The game's x runs the other way. Mirroring x turns the sign of rotations around y and z,
    // while those around x stay as they are.
    poses.push_back({{-at.x, at.y, at.z}, {turn.x, -turn.y, -turn.z, turn.w}});
  }
  return poses;
}

// Where the thing is, its body, and its wings.
std::vector<BonePlace> PlacesOf(const std::string& name, const PropMoment& prop, const Moment& moment,
                                const BonePlace& head) {
  const vec3 up(0, 1, 0), left(1, 0, 0), ahead(0, 0, 1);
  const bool flies = name == "butterfly", isHeld = prop.held > .5f;
  // A butterfly sits above and before the head, anything else hangs below it. The offset turns
  // with the head.
  const vec3 hold = head.at + head.turn * (flies ? vec3(0, 33, 84) : vec3(0, -20, 80));
  vec3 at = glm::mix(prop.at, hold, prop.held);
  if (flies) {  // never straight
    // The flutter fades as the thing is caught, so a butterfly that is fully held sits still at
    // its place.
    const float loose = 1 - prop.held;
    at += loose * vec3(7 * std::sin(moment.time * 5.1f), 9 * std::sin(moment.time * 7.3f),
                       6 * std::cos(moment.time * 4.3f));
  }
  const float heldTurn = moment.heading + (flies ? 0 : 90);  // a mouse hangs across its mouth
  quat turn = glm::angleAxis(glm::radians(glm::mix(prop.turn, heldTurn, prop.held)), up);
  // Tips the butterfly's front up by about 54 degrees.
  if (flies) turn = turn * glm::angleAxis(-.95f, left);
  // Wings swing between -48 and 76 degrees, a beat in about .23 seconds when free and 1.3 when
  // held.
  const float flap = glm::radians(14 + 62 * std::sin(moment.time * (isHeld ? 5.f : 27.f)));
  // Only the ball's body rolls. What hangs on the root, such as a string, doesn't turn with it.
  const quat rolled = name == "ball" ? glm::angleAxis(glm::radians(prop.roll), left) : quat(1, 0, 0, 0);
  // The order is that of the bones in the prop's model: root, body, left wing, right wing. The
  // places are absolute; Packed sets them against the root.
  return {{at, turn},
          {at + turn * vec3(0, Prop::bodyHeight, 0), turn * rolled},
          {at, turn * glm::angleAxis(flap, ahead)},
          {at, turn * glm::angleAxis(-flap, ahead)}};
}

// Paws belong to the room: how far one moves at most while a walk has it on the floor.
float SlideOf(const Play& play, const Rig& rig, const Animal& cat) {
  // The order is that of the leg numbers that Plants takes: fore paws first, then hind ones.
  constexpr const char* paws[] = {"PawL", "PawR", "FootL", "FootR"};
  float most = 0;
  for (int leg = 0; leg < 4; ++leg) {
    const auto paw = size_t(cat.Bone(paws[leg]));
    const vec3 ball = leg < 2 ? vec3(0, -24, 14) : vec3(0, -32, 26);  // what it stands on
    std::optional<vec3> planted;
    // Sixty looks a second, twice as many as a clip stores.
    for (float seconds = 0; seconds < play.Length(); seconds += 1 / 60.f) {
      const BonePlace place = rig.Bend(play.At(seconds))[paw];
      const vec3 at = place.at + place.turn * ball;
      // Each planting is measured from its first point, so a slow drift adds up and shows, though
      // every single step of it is tiny. Lifting the paw starts afresh.
      if (!play.Plants(leg, seconds))
        planted.reset();
      else if (!planted)
        planted = at;
      else
        most = std::max(most, glm::distance(*planted, at));
    }
  }
  return most;
}

// Writes the models and textures first, then samples every play into clips, then takes pictures of
// the result. Whatever can't be read or found ends the run with an exception.
void Make(const std::string& built) {
  const std::string texts = PROJECT_FOLDER "/content/pets/";
  const Animal cat(ReadDescriptions(texts + "cat.txt"), ReadDescriptions(texts + "coat.txt").at(0).words);
  const Rig rig(cat);
  for (const char* folder : {"/pets", "/models", "/textures"})
    std::filesystem::create_directories(built + folder);
  WriteModel(built + "/models/Cat.model", cat.model);
  WritePng(built + "/textures/Cat.png", cat.paint);
  std::map<std::string, Prop> props;
  for (const Description& line : ReadDescriptions(texts + "props.txt")) {
    const Prop prop = MakeProp(line);
    WriteModel(built + "/models/Cat_" + line.id + ".model", prop.model);
    // A prop without wool leaves this picture with no width.
    if (prop.wool.width) WritePng(built + "/textures/Wool.png", prop.wool);
    props[line.id] = prop;
  }

  Repertoire repertoire;
  // Poses and moves have to be known before a Play is built, since its steps look them up by name.
  for (const Description& pose : ReadDescriptions(texts + "poses.txt"))
    repertoire.poses[pose.id].Read(pose.words);
  for (const Description& move : ReadDescriptions(texts + "moves.txt")) repertoire.moves[move.id] = move;
  const std::vector<Description> plays = ReadDescriptions(texts + "plays.txt");
  BoneClips clips;
  for (const Description& line : plays) {
    // A description with `in` tells of the thing in another play. It makes no clip of its own but
    // reaches that play through `plays`.
    if (line.words.Has("in")) continue;
    const Play play(line, plays, repertoire);
    std::vector<std::vector<BonePose>> steps, propSteps;
    // Both ends count: two seconds give 61 steps, from 0 to 60. A length between two steps ends at
    // the step before it.
    for (int i = 0; float(i) <= play.Length() * stepsPerSecond; ++i) {
      const float seconds = float(i) / stepsPerSecond;
      const Moment moment = play.At(seconds);
      const std::vector<BonePlace> bones = rig.Bend(moment);
      steps.push_back(Packed(bones, cat.model.bones));
      if (play.Prop().empty()) continue;
      const std::vector<BonePlace> places =
          PlacesOf(play.Prop(), play.PropAt(seconds), moment, bones[size_t(cat.Bone("Head"))]);
      // Throws when a play names a thing that the props don't have.
      propSteps.push_back(Packed(places, props.at(play.Prop()).model.bones));
    }
    clips.clips.push_back(BoneClip::Make(line.id, stepsPerSecond, steps));
    // Film finds the thing's clip by this name and takes the model's name from what follows the
    // slash.
    if (!propSteps.empty())
      clips.clips.push_back(BoneClip::Make(line.id + "/" + play.Prop(), stepsPerSecond, propSteps));
    // More than 2 drawing units stop the run before any clips are written.
    if (const float slide = SlideOf(play, rig, cat); slide > 2)
      throw std::runtime_error(line.id + ": a paw slides " + std::to_string(int(slide)) + " units");
    std::printf("%-16s %5.2f s: %s\n", line.id.c_str(), double(play.Length()), play.Times().c_str());
  }
  // Has to come before the pictures, as Peek reads the clips, the model and its texture back from
  // the folder. It also needs a play named "peek".
  clips.Write(built + "/pets/cat.clips");
  WritePng(built + "/pictures/cat_peek.png", Peek(built, false));
  WritePng(built + "/pictures/cat_paws.png", Peek(built, true));
}

}  // namespace

int main(int argc, char** argv) {
  const std::vector<std::string> words(argv + 1, argv + argc);
  try {
    // One word makes everything, three or more take pictures. None, two, or a single word with a
    // leading dash print the usage and return 2.
    if (words.size() == 1 && !words[0].starts_with('-')) {
      Make(words[0]);
      return 0;
    }
    if (words.size() >= 3) {
      Moments moments{.clip = words[2]};
      // Numbers left out keep the defaults of Moments. One that can't be read throws and ends
      // below with 1.
      if (words.size() > 3) moments.from = std::stof(words[3]);
      if (words.size() > 4) moments.to = std::stof(words[4]);
      if (words.size() > 5) moments.count = std::stoi(words[5]);
      if (words.size() > 6) moments.turn = std::stof(words[6]);
      WritePng(words[1], Film(words[0], moments));
      return 0;
    }
    std::fprintf(stderr, "pets FOLDER [PICTURE CLIP [FROM TO COUNT TURN]]\n");
    return 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
