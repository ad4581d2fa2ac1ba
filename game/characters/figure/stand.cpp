#include "game/characters/figure/stand.h"

#include "game/characters/figure/blend.h"

namespace {

const Vector3 X(1, 0, 0), Y(0, 1, 0), Z(0, 0, 1);
constexpr float footSlope = 33.7f;  // how steep the foot of the bind pose stands, in degrees

Quaternion Around(Vector3 axis, float degrees) { return Quaternion::AngleAxis(degrees, axis); }
Vector3 Rest(int bone) { return BoneAt(bone).position; }

// The turn that takes one pair of directions to another; the second of each pair only as far as it can.
Quaternion Aim(Vector3 from, Vector3 fromSide, Vector3 to, Vector3 toSide) {
  return Quaternion::LookRotation(to, toSide) * Quaternion::LookRotation(from, fromSide).Inverse();
}

struct Limb {  // of two bones
  Quaternion upper, lower;
};
// `soft`: so far from its full length a limb begins to hesitate, or the joint would snap.
Limb Reach(int first, Vector3 from, Vector3 goal, Vector3 pole, Vector3 restPole, float soft = 0) {
  const Vector3 upper = Rest(first + 1) - Rest(first), lower = Rest(first + 2) - Rest(first + 1);
  const float a = Length(upper), b = Length(lower), near = a + b - soft;
  Vector3 way = goal - from;
  float distance = Length(way);
  if (soft > 0 && distance > near) distance = a + b - soft * std::exp((near - distance) / soft);
  distance = std::clamp(distance, std::abs(a - b) + 6, (a + b) * .9995f);
  way = Normalized(way);
  const Vector3 side = Normalized(pole - way * Dot(pole, way));
  const float along = (a * a - b * b + distance * distance) / (2 * distance);
  const Vector3 middle = way * along + side * std::sqrt(std::max(0.f, a * a - along * along));
  const Vector3 rest = way * distance - middle, hinge = Cross(way, side);
  return {Aim(upper, restPole, middle, Cross(hinge, middle)), Aim(lower, restPole, rest, Cross(hinge, rest))};
}

// Her right hand is solved as a left one in a mirror.
Vector3 Flip(Vector3 v, bool mirrored) { return mirrored ? Vector3(-v.x, v.y, v.z) : v; }
Quaternion Flip(Quaternion q, bool mirrored) { return mirrored ? Quaternion{q.x, -q.y, -q.z, q.w} : q; }

const Vector3 arm = BindPlace::armDirection, palm(-.8f, -.6f, 0);
constexpr float knuckles = 42;  // from the wrist

struct Goal {
  Vector3 wrist, elbow;  // in the room
  Quaternion hand;
  float held;  // 0: the hand just goes on where the arm points
  float curl[4];
};

class Solver {
 public:
  Solver(const Posture& p, const Stature& stature) : p_(p), her_(stature) {}

  FigurePose Solve(const Posture* before, float share) {
    StandTrunk();
    StandLegs();
    const int first = Leans(p_.hand[0]) ? 1 : 0;  // a hand that holds the other one comes second
    for (const int side : {first, 1 - first}) MoveArm(side, before, share);
    pose_.FollowArms();
    return pose_;
  }

 private:
  struct Foot {
    Vector3 ball, ankle;  // the ankle seen from the ball
    Quaternion yaw;
    float load, raised, lift, ahead;
  };

  float Value(int channel) const { return p_.value[std::size_t(channel)]; }
  Quaternion TurnOf(int bone) const { return pose_.turn[std::size_t(bone)]; }
  Vector3 PlaceOf(int bone) const { return pose_.at[std::size_t(bone)]; }
  static bool Leans(const Posture::Hand& hand) {
    return hand.from.place->on >= ArmL || hand.to.place->on >= ArmL;
  }

  // The place of a foot is that of its ankle when the whole sole is down, whatever the heel.
  Foot FootAt(int side) const {
    const float *at = &p_.value[std::size_t(side ? StepR : StepL)], sign = side ? -1.f : 1.f;
    Foot foot;
    const Quaternion facing = Around(Y, p_.turned[side]);
    foot.yaw = facing * Around(Y, sign * at[2]);
    Vector3 ankle = BindPlace::ankle - BindPlace::toes;
    ankle = Around(X, -footSlope * (1 - her_.heel)) * Vector3(sign * ankle.x, ankle.y, ankle.z);
    foot.ankle = ankle;
    const float s = p_.step[side], stride = p_.stride[side], air = std::sin(pi * s);
    foot.lift = s <= 0 ? 0 : air * std::min(24.f, stride * .2f);
    foot.ahead = at[1];
    foot.load = .5f + (side ? -.5f : .5f) * std::clamp(Value(Weight), -1.f, 1.f);
    // She peels a free foot behind her off the floor, heel first, and sets it down flat.
    const float other = p_.value[std::size_t(side ? StepL : StepR) + 1];
    const float behind = std::clamp((other - at[1]) / 220, 0.f, 1.f);
    const float peeled = 28 * behind * (1 - foot.load), kicked = std::min(1.f, stride / 300) * 44;
    foot.raised = Value(Toes) + peeled;
    if (s > 0) foot.raised += (kicked - peeled) * Ramp(0, .4f, s) * Ramp(1, .35f, s);
    foot.ball = facing * Vector3(sign * at[0], 0, at[1] - 12) - foot.yaw * Vector3(ankle.x, 0, ankle.z);
    foot.ball.y = Mix(8.2f, 14.f, her_.heel) + foot.lift;
    return foot;
  }
  static Vector3 AnkleOf(const Foot& foot, float raised) {
    return foot.ball + foot.yaw * (Around(X, raised) * foot.ankle);
  }
  static float Highest(const Foot& foot) {  // on tiptoe, the ankle over the ball
    return std::atan2(-foot.ankle.z, foot.ankle.y) / DegreesToRadians;
  }
  static float Lower(float a, float b) {  // of two heights, without a jerk where they change places
    constexpr float soft = 9;
    const float apart = std::abs(a - b);
    return std::min(a, b) - (apart < soft ? (soft - apart) * (soft - apart) / (4 * soft) : 0);
  }

  void StandTrunk() {
    facing_ = Around(Y, Value(Turn));
    for (const int side : {0, 1}) feet_[side] = FootAt(side);
    const float load = Value(Weight), step = feet_[0].ahead - feet_[1].ahead, roll = load * 8.5f;
    const float yaw = -std::clamp(step * .028f, -10.f, 10.f), bend = Value(Bow);
    const Quaternion upright = facing_ * Around(Y, yaw + Value(Twist) * .2f),
                     hips = upright * Around(Z, roll) * Around(X, bend * .25f + 2);
    const Quaternion chest = facing_ *
                             Around(Y, Value(Twist) - load * 5 - yaw * .9f + Value(LookSide) * .14f) *
                             Around(Z, -Value(Lean) - roll * .8f) * Around(X, bend - 2);
    const Quaternion head =
        facing_ * Around(Y, Value(LookSide)) * Around(X, -Value(LookUp)) * Around(Z, -Value(Tilt));
    pose_.turn[Hips] = hips;
    pose_.at[Hips] = HipsOver(hips, load, step);
    pose_.Turn(Spine, Slerp(hips, chest, .5f));
    pose_.Turn(Chest, chest);
    pose_.Turn(Neck, Slerp(chest, head, .45f));
    pose_.Turn(Head, head);
    pose_.Turn(Hair, head);
    pose_.Turn(Hem, upright);
  }

  // Hips stand over the foot that carries her, as high as the legs let them.
  Vector3 HipsOver(Quaternion hips, float load, float step) const {
    const float apart = p_.value[StepL] + p_.value[StepR], middle = (p_.value[StepL] - p_.value[StepR]) / 2;
    const float between = (feet_[0].ahead + feet_[1].ahead) / 2 + load * step * .28f;
    Vector3 at =
        facing_ * Vector3(middle + load * (apart * .36f + 10) + Value(Sway), 0, Mix(between, 8, p_.strides));
    // On tiptoe she stands over the balls of her feet.
    at += facing_ * Z * ((-feet_[0].ankle.z - 12) * Ramp(0, 24, Value(Toes)));
    const float half = std::min(300.f, std::abs(step) * .46f);
    float lowest = 1e9f;
    for (const int side : {0, 1}) {
      const Foot& foot = feet_[side];
      const Vector3 joint = hips * (Rest(side ? ThighR : ThighL) - Rest(Hips));
      const float behind = std::clamp(-Dot(facing_ * Z, AnkleOf(foot, 0) - at) / 110, 0.f, 1.f);
      const float mayRise = Value(Toes) + 42 * behind * Mix(1 - foot.load, 1, p_.strides);
      const Vector3 ankle = AnkleOf(foot, std::min(Highest(foot), std::max(foot.raised, mayRise)));
      const Vector2 away{ankle.x - at.x - joint.x, ankle.z - at.z - joint.z};
      const float reach = ankle.y + std::sqrt(std::max(1.f, leg * leg - Dot(away, away))) + foot.lift * 3;
      // Striding she is lowest with both feet down, and never higher than she stands.
      const float upright = AnkleOf(foot, Value(Toes)).y - foot.lift + std::sqrt(leg * leg - half * half) +
                            (1 - foot.load) * 12;
      lowest = Lower(lowest, std::min(reach, upright) - joint.y);
    }
    at.y = lowest - std::max(0.f, Value(Down));
    return at;
  }

  void StandLegs() {
    for (const int side : {0, 1}) {
      const int thigh = side ? ThighR : ThighL;
      pose_.Turn(thigh, TurnOf(Hips));
      const Foot& foot = feet_[side];
      const Vector3 joint = PlaceOf(thigh);
      const float raised = RaisedFor(foot, joint);
      const Vector3 forward = Slerp(TurnOf(Hips), foot.yaw, .6f) * Z;
      const float inwards =
          (side ? 1.f : -1.f) * .5f * (1 - foot.load);  // the free knee rests against the other
      const Limb limb = Reach(thigh, joint, AnkleOf(foot, raised), forward + facing_ * X * inwards, Z);
      pose_.Turn(thigh, limb.upper);
      pose_.Turn(thigh + 1, limb.lower);
      pose_.Turn(thigh + 2, foot.yaw * Around(X, raised - footSlope * (1 - her_.heel)));
      pose_.Turn(thigh + 3, foot.yaw * Around(X, std::min(1.f, foot.lift / 12) * raised * .7f));
    }
  }

  // A leg too short for its place lifts the heel, never the ball.
  float RaisedFor(const Foot& foot, Vector3 joint) const {
    const auto isTooFar = [&](float raised) { return Length(AnkleOf(foot, raised) - joint) > leg; };
    float raised = foot.raised;
    if (!isTooFar(raised)) return raised;
    const float behind = Ramp(-20, 50, Dot(facing_ * Z, joint - AnkleOf(foot, raised)));
    float most = std::max(raised, Highest(foot) * behind);
    for (int i = 0; i < 9; ++i) {
      const float half = (raised + most) / 2;
      (isTooFar(half) ? raised : most) = half;
    }
    return raised;
  }

  Goal Resolve(const Grip& grip, bool right) const {
    const HandPlace& place = *grip.place;
    int on = place.on;
    if (right && on >= ClavicleL) on += on >= ClavicleR ? -toRight : toRight;
    const Quaternion turn = Flip(TurnOf(on), right);
    Vector3 at = Flip(pose_.Follow(on, Flip(place.at + grip.shift, right)), right);
    Goal goal;
    goal.held = place.fingers == Vector3() ? 0 : 1;
    goal.hand = turn;
    goal.elbow = Flip(TurnOf(Chest), right) * Normalized(place.elbow);
    if (goal.held > 0) goal.hand = turn * Aim(arm, palm, place.fingers, place.palm);
    const Vector3 hand = goal.held > 0 ? goal.hand * arm * knuckles : Vector3();
    if (goal.held == 0) {  // arms that hang swing against the legs
      const float step = (feet_[right].ahead - feet_[!right].ahead) / 300;
      const float swing = -std::sin(std::clamp(step, -1.f, 1.f) * 1.5f) * (step > 0 ? 74.f : 92.f);
      at += Flip(facing_, right) * Vector3(0, std::abs(step) * 12, swing);
    }
    const float above = place.touches ? std::max(0.f, grip.shift.z) : 0;  // her other hand, say
    at = OutOfHer(at, place.touches, right, above);
    goal.wrist = at - hand;
    if (!place.touches) goal.wrist = OutOfHer(goal.wrist, false, right);
    std::copy(place.curl, place.curl + 4, goal.curl);
    return goal;
  }

  // What she wears keeps hands off; a hand that touches lies on it.
  Vector3 OutOfHer(Vector3 point, bool touches, bool right, float above = 0) const {
    const int bone = point.y - PlaceOf(Hips).y > 130 ? Chest : Hips;
    const Quaternion turn = Flip(TurnOf(bone), right);
    const Vector3 at = Flip(PlaceOf(bone), right), rest = Flip(Rest(bone), right);
    Vector3 q = turn.Inverse() * (point - at) + rest;
    if (q.y > 985) return point;
    const float room = (touches ? 9 : 15) + above;
    const Vector3 girth = her_.GirthAt(q.y) + Vector3(room, room, 0);
    const float inside = Length(Vector2{q.x / girth.x, (q.z - girth.z) / girth.y});
    if (inside >= 1 && !touches) return point;
    q.x /= std::max(.2f, inside);
    q.z = girth.z + (q.z - girth.z) / std::max(.2f, inside);
    return at + turn * (q - rest);
  }

  // Hands travel around the shoulder, not through her.
  Goal Between(const Goal& a, const Goal& b, float way, Vector3 shoulder, Quaternion chest) const {
    if (way <= 0) return a;
    Goal goal = b;
    Vector3 from = a.wrist - shoulder, to = b.wrist - shoulder;
    const float near = Length(from), far = Length(to);
    from = from / near;
    to = to / far;
    const float wide = std::acos(std::clamp(Dot(from, to), -1.f, 1.f)) / pi;
    const float halfway = std::sin(pi * std::clamp(way, 0.f, 1.f));
    const Vector3 out = chest * Vector3(.62f, 0, .78f) * (halfway * wide);
    const float bent = 1 - .22f * halfway * wide;  // the elbow bends on the way
    goal.wrist = shoulder + Normalized(Mix(from, to, way) + out) * (Mix(near, far, way) * bent);
    goal.elbow = Mix(a.elbow, b.elbow, way);
    // A hand lets go of its direction early and takes a new one late: in between it follows the arm.
    goal.held = b.held == 0   ? a.held * Ramp(.5f, .05f, way)
                : a.held == 0 ? b.held * Ramp(.3f, .95f, way)
                              : 1 - .8f * wide * halfway;
    goal.hand = a.held == 0 ? b.hand : b.held == 0 ? a.hand : Slerp(a.hand, b.hand, way);
    for (int i = 0; i < 4; ++i) goal.curl[i] = Mix(a.curl[i], b.curl[i], way);
    return goal;
  }

  Goal GoalOf(const Posture& p, bool right, Vector3 shoulder, Quaternion chest) const {
    const auto of = [&](const Posture::Hand& hand) {
      return Between(Resolve(hand.from, right), Resolve(hand.to, right), hand.way, shoulder, chest);
    };
    const Goal goal = of(p.hand[right]);
    Goal later = of(p.wrist[right]);
    later.wrist = goal.wrist;
    later.elbow = goal.elbow;
    return later;
  }

  // Forearm and upper arm take their share of a turned hand, so that no sleeve is wrung.
  static Quaternion Twisted(Quaternion from, Quaternion to, float part) {
    Quaternion turn = from.Inverse() * to;
    if (turn.w < 0) turn = {-turn.x, -turn.y, -turn.z, -turn.w};
    const float angle = 2 * std::atan2(Dot(Vector3(turn.x, turn.y, turn.z), arm), turn.w);
    return from * Around(arm, angle * part / DegreesToRadians);
  }

  void MoveArm(int side, const Posture* before, float share) {
    const bool right = side == 1;
    const int clavicle = right ? ClavicleR : ClavicleL;
    const Quaternion chest = Flip(TurnOf(Chest), right);
    const auto set = [&](int bone, Quaternion turn) { pose_.Turn(bone, Flip(turn, right)); };
    const auto shoulder = [&] { return Flip(PlaceOf(clavicle + 1), right); };
    set(clavicle, chest);
    pose_.Turn(clavicle + 1, TurnOf(Chest));
    Goal goal = GoalOf(p_, right, shoulder(), chest);
    if (before) goal = Between(GoalOf(*before, right, shoulder(), chest), goal, share, shoulder(), chest);
    const Vector3 way = chest.Inverse() * (goal.wrist - shoulder());
    const float forward = -8 * Ramp(60, 260, way.z), up = Value(Shrug) + 20 * Ramp(-60, 260, way.y);
    set(clavicle, chest * Around(Y, forward) * Around(Z, up));
    pose_.Turn(clavicle + 1, TurnOf(Chest));

    Limb limb = Reach(ArmL, shoulder(), goal.wrist, goal.elbow, -Z, 26);
    const Vector3 elbow = shoulder() + limb.upper * (BindPlace::elbow - BindPlace::shoulder);
    const Vector3 out = OutOfHer(elbow, false, right) - elbow;  // of wide clothes
    if (Length(out) > 0) limb = Reach(ArmL, shoulder(), goal.wrist, goal.elbow + out * 0.03f, -Z, 26);
    const Quaternion natural = limb.lower * Around(Z, 5);
    Quaternion hand = Slerp(natural, goal.hand, std::clamp(goal.held, 0.f, 1.f));
    // No wrist bends further than hers.
    constexpr float most = 66;
    const float bent = AngleBetween(hand * arm, limb.lower * arm);
    if (bent > most) hand = Around(Normalized(Cross(hand * arm, limb.lower * arm)), bent - most) * hand;
    set(clavicle + 1, Twisted(limb.upper, chest, .45f));
    set(clavicle + 2, Twisted(limb.lower, hand, .5f));
    set(clavicle + 3, hand);

    const int fingers = clavicle + 4;
    for (int i = 0; i < 3; ++i) {  // index, middle, little in the text; middle, index, little in the bones
      const float curl = goal.curl[i == 0 ? 1 : i == 1 ? 0 : 2];
      const Quaternion first = hand * Around(-Z, curl);
      set(fingers + 2 * i, first);
      set(fingers + 2 * i + 1, first * Around(-Z, curl * 1.15f + 4));
    }
    const Quaternion thumb = hand * Around(-palm, goal.curl[3]) * Around(-Z, goal.curl[3] * .5f);
    set(fingers + 6, thumb);
    set(fingers + 7, thumb * Around(-palm, goal.curl[3] * .6f));
    const Quaternion hanging = Flip(facing_, right) * Around(Z, -36.87f);
    set(fingers + 8, hanging);  // which places it, too
    set(fingers + 8, LeaningOnClothes(Flip(PlaceOf(fingers + 8), right), right) * hanging);
  }

  // A bag hangs straight down, or lies on a wide skirt.
  Quaternion LeaningOnClothes(Vector3 held, bool right) const {
    constexpr float length = 78, room = 22;
    const Vector3 low = held - Vector3(0, length, 0);
    const Vector3 out = OutOfHer(low, false, right) - low;
    const float away = Length(Vector2{out.x, out.z});
    if (away < 1) return {};
    const float angle = std::atan((away + room) / length) / DegreesToRadians;
    return Around(Normalized(Vector3(-out.z, 0, out.x)), angle);
  }

  static constexpr float leg = 519.2f;  // from hip to ankle, the knee never quite straight
  const Posture& p_;
  const Stature& her_;
  FigurePose pose_;
  Quaternion facing_;
  Foot feet_[2];
};

}  // namespace

Vector3 Stature::GirthAt(float y) const {
  const float at = std::clamp(y / 50, 0.f, float(girth.size()) - 1.01f);
  const auto i = std::size_t(at);
  return Mix(girth[i], girth[i + 1], at - float(i));
}

FigurePose Stand(const Posture& posture, const Stature& stature, const Posture* before, float share) {
  return Solver(posture, stature).Solve(before, share);
}
