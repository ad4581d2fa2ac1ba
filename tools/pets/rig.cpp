/*
 * Turns a Pose, a row of numbers, into a place and a turn for the bones of a cat. Rig::Bend works
 * in the animal's own space: BendBody hangs the skeleton from the hips, then BendLeg, BendFace and
 * BendTail correct their bones on top of that, so the body has to come first. Last, the finished
 * set is turned by the heading and moved to its spot in the room. Turns in the list are absolute,
 * not relative to the parent, and poses hold angles in degrees.
 */
#include "tools/pets/rig.h"

namespace {

const vec3 left(1, 0, 0), up(0, 1, 0), forward(0, 0, 1);

quat Around(vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), axis); }

// The third axis lies along the bone, the second points away from beside. The two must not be
// parallel, or their cross product has no length to normalize.
quat Frame(vec3 along, vec3 beside) {  // looks along a bone, with the bend of its joint to one side
  along = glm::normalize(along);
  const vec3 across = glm::normalize(glm::cross(along, beside));
  return glm::quat_cast(glm::mat3(across, glm::cross(along, across), along));
}

struct NamedChannel {
  const char* name;
  int channel;
};
constexpr NamedChannel channels[] = {{"x", X},         {"y", Y},           {"z", Z},       {"tilt", Tilt},
                                     {"roll", Roll},   {"turn", Turn},     {"back", Back}, {"twist", Twist},
                                     {"nod", Nod},     {"side", Side},     {"cock", Cock}, {"reach", Reach},
                                     {"look", Look},   {"lids", Lids},     {"joy", Joy},   {"brow", Brow},
                                     {"pupil", Pupil}, {"ears", Ears},     {"earl", EarL}, {"earr", EarR},
                                     {"mouth", Mouth}, {"tongue", Tongue}, {"tail", Tail}, {"curl", Curl},
                                     {"sweep", Sweep}, {"wag", Wag}};
constexpr NamedChannel paws[] = {{"fl", ForeL}, {"fr", ForeR}, {"hl", HindL}, {"hr", HindR}};

}  // namespace

// Channels that aren't named keep their value, so words can be read over a filled pose. A paw with
// two numbers sets left and up and keeps forward and bend.
void Pose::Read(const Words& words) {
  for (const NamedChannel& known : channels)
    if (words.Has(known.name)) (*this)[known.channel] = words.Number(known.name, 0);
  for (const NamedChannel& paw : paws) {
    const std::vector<float> place = words.Numbers(paw.name);
    for (size_t i = 0; i < std::min<size_t>(place.size(), 4); ++i) (*this)[paw.channel + int(i)] = place[i];
  }
}

// Angles are mixed as plain numbers, not round the circle: 350 and 10 meet at 180.
Pose Mix(const Pose& a, const Pose& b, float share) {
  Pose mixed;
  for (int i = 0; i < ChannelCount; ++i) mixed[i] = glm::mix(a[i], b[i], share);
  return mixed;
}

std::vector<BonePlace> Rig::Bend(const Moment& moment) const {
  std::vector<BonePlace> bones(animal_.bones.size());
  BendBody(bones, moment);
  for (int leg = 0; leg < 4; ++leg) BendLeg(bones, leg, moment.now);
  BendFace(bones, moment);
  BendTail(bones, moment);
  const quat turn = Around(up, moment.heading);
  for (BonePlace& bone : bones) bone = {vec3(moment.at.x, 0, moment.at.y) + turn * bone.at, turn * bone.turn};
  return bones;
}

// The place comes from the parent's finished place and turn, so the parent has to be bent before.
// The given turn is stored as it is.
void Rig::Hang(std::vector<BonePlace>& bones, int bone, quat turn) const {  // on its parent
  const AnimalBone& own = animal_.bones[size_t(bone)];
  const BonePlace& parent = bones[size_t(own.parent)];
  bones[size_t(bone)] = {parent.at + parent.turn * (own.at - animal_.bones[size_t(own.parent)].at), turn};
}

void Rig::BendBody(std::vector<BonePlace>& bones, const Moment& moment) const {
  const Pose& now = moment.now;
  const int hips = animal_.Bone("Hips"), spine = animal_.Bone("Spine"), chest = animal_.Bone("Chest"),
            neck = animal_.Bone("Neck"), head = animal_.Bone("Head");
  const float breath = std::sin(moment.time * 2.1f);
  const quat hipsTurn = Around(up, now[Turn]) * Around(left, -now[Tilt]) * Around(forward, now[Roll]);
  // Half of the bend, used once for the spine and twice for the chest: a Back of 20 gives 10
  // degrees, then 20.
  const quat bend = Around(left, now[Back] * .5f) * Around(up, now[Twist] * .5f);
  const quat chestTurn = hipsTurn * bend * bend * Around(left, breath * .7f);

  // The head: as told, or towards what it watches, as far as a neck can turn.
  bones[size_t(hips)] = {animal_.bones[size_t(hips)].at + vec3(now[X], now[Y], now[Z]), hipsTurn};
  Hang(bones, spine, hipsTurn * bend);
  Hang(bones, chest, chestTurn);
  // The head has no place yet, so a point above and ahead of the chest stands in for it.
  const vec3 to = moment.watchedLate - (bones[size_t(chest)].at + chestTurn * vec3(0, 60, 60));
  const float yaw = glm::degrees(std::atan2(to.x, to.z));
  const float pitch = glm::degrees(std::atan2(-to.y, glm::length(vec2(to.x, to.z))));
  // Built without chestTurn, so a leaning body doesn't tip the head. Something 100 to the left and
  // 100 ahead has a yaw of 45; a Look of .5 turns the head 22.5 towards it.
  const quat gaze = Around(up, now[Side] + now[Look] * glm::clamp(yaw, -78.f, 78.f)) *
                    Around(left, now[Nod] + now[Look] * glm::clamp(pitch, -30.f, 27.f)) *
                    Around(forward, -now[Cock]);
  Hang(bones, neck, glm::slerp(chestTurn, gaze, .45f));
  Hang(bones, head, gaze);
  bones[size_t(head)].at += gaze * vec3(0, breath * .5f, now[Reach]);
  // The other bones follow their parents stiffly, until legs, face and tail get their own turn. A
  // parent must stand before its children in the animal's list, or they hang on a place that isn't
  // set yet.
  for (int i = 1; i < int(bones.size()); ++i)
    if (i != hips && i != spine && i != chest && i != neck && i != head)
      Hang(bones, i, bones[size_t(animal_.bones[size_t(i)].parent)].turn);
}

// The ball of the paw goes where it is told; the joint above it follows from how far the paw is bent.
void Rig::BendLeg(std::vector<BonePlace>& bones, int leg, const Pose& now) const {
  const bool isHind = leg > 1, isRight = leg % 2 == 1;
  const std::string side = isRight ? "R" : "L";
  const auto a = size_t(animal_.Bone((isHind ? "Thigh" : "Arm") + side)),
             b = size_t(animal_.Bone((isHind ? "Shin" : "Forearm") + side)),
             c = size_t(animal_.Bone((isHind ? "Foot" : "Paw") + side));
  const vec3 upper = animal_.bones[a].at, middle = animal_.bones[b].at, lower = animal_.bones[c].at;
  const int channel = ForeL + leg * 4;
  const vec3 ball(lower.x, 0, isHind ? -42 : 62);
  const quat pawTurn = Around(up, now[Turn]) * Around(left, now[channel + 3]);
  // The goal is for the joint, not the ball: bending the paw swings the joint round the ball,
  // which stays put.
  const vec3 goal = ball + vec3(now[channel], now[channel + 1], now[channel + 2]) + pawTurn * (lower - ball);

  const float above = glm::distance(upper, middle), below = glm::distance(middle, lower);
  const float most = (above + below) * .985f;
  const vec3 way = glm::normalize(goal - bones[a].at);
  const float missing = glm::distance(goal, bones[a].at) - most;
  // A goal 110 away with a reach of 98.5 misses 11.5. A fore leg gives all of that; a hind leg
  // gives 8, and its paw ends 3.5 short.
  bones[a].at += way * glm::clamp(missing, 0.f, isHind ? 8.f : 16.f);  // shoulders give a little
  const float far = glm::clamp(glm::distance(goal, bones[a].at), std::abs(above - below) + 2, most);
  // Elbows point backwards, knees forward and a little out.
  const vec3 pole = bones[size_t(animal_.bones[a].parent)].turn *
                    (isHind ? vec3(isRight ? -.35f : .35f, .3f, 1) : vec3(0, 0, -1));
  const vec3 beside = glm::normalize(pole - way * glm::dot(pole, way));
  // Law of cosines: bones of 50 and 40 over a distance of 60 put the knee 37.5 along the way and
  // about 33 to the side.
  const float along = (above * above - below * below + far * far) / (2 * far);
  const float out = std::sqrt(std::max(above * above - along * along, 0.f));
  const vec3 knee = bones[a].at + way * along + beside * out, end = bones[a].at + way * far;
  const vec3 restingPole(0, 0, isHind ? 1 : -1);
  // Undoing the resting frame first leaves just the turn that carries the modelled bone to the
  // bent one.
  bones[a].turn = Frame(knee - bones[a].at, beside) * glm::inverse(Frame(middle - upper, restingPole));
  bones[b] = {knee, Frame(end - knee, beside) * glm::inverse(Frame(lower - middle, restingPole))};
  bones[c] = {end, pawTurn};
}

void Rig::BendFace(std::vector<BonePlace>& bones, const Moment& moment) const {
  const Pose &now = moment.now, &late = moment.late;
  const BonePlace head = bones[size_t(animal_.Bone("Head"))];
  const Eye& eye = animal_.eye;
  const vec3 headRest = animal_.bones[size_t(animal_.Bone("Head"))].at;
  const vec3 seen = glm::inverse(head.turn) * (moment.watched - head.at);
  // Blinks come by themselves, sometimes two.
  const float blink = std::max(Bump(std::fmod(moment.time, 3.7f), 1.9f, .07f),
                               Bump(std::fmod(moment.time, 11.1f), 2.25f, .07f));
  // 11.1 is three times 3.7, so the second blink joins every third round, .35 seconds after the
  // first. Taking the larger value keeps a blink from opening closed eyes.
  const float shut = std::max(now[Lids], blink);
  for (const bool isRight : {false, true}) {
    const float sign = isRight ? -1 : 1;
    const auto bone = [&](const char* name) -> BonePlace& {
      return bones[size_t(animal_.Bone(name + std::string(isRight ? "R" : "L")))];
    };
    // The right side mirrors the left. A direction flips its x, but an axis of rotation flips y
    // and z, so that the same angles move both lids alike.
    const vec3 hinge(eye.side.x, eye.side.y * sign, eye.side.z * sign),
        ahead(eye.forward.x * sign, eye.forward.y, eye.forward.z);
    // Each eye looks for itself, so a butterfly on the nose makes it squint.
    const vec3 to = seen - (vec3(eye.middle.x * sign, eye.middle.y, eye.middle.z) - headRest);
    const float yaw = glm::degrees(std::atan2(to.x, std::max(to.z, 1.f)));
    const float pitch = glm::degrees(std::atan2(-to.y, glm::length(vec2(to.x, to.z))));
    bone("Eye").turn = head.turn * Around(up, glm::clamp(yaw, -21.f, 21.f) * now[Look]) *
                       Around(left, glm::clamp(pitch, -17.f, 9.f) * now[Look]);
    bone("Pupil") = {bone("Eye").at + bone("Eye").turn * ahead * glm::mix(.72f, 2.1f, now[Pupil]),
                     bone("Eye").turn};
    // Degrees about the hinge. Fully shut would be -33, but a Joy of 1 raises the lower lid to 25,
    // and the larger of the two stops the upper lid there.
    const float upper = glm::mix(56.f, -33.f, shut), lower = glm::mix(-66.f, 25.f, now[Joy]);
    const float brow = now[Brow] - 44 * shut * std::max(1 - shut, 0.f);
    bone("Lid").turn = head.turn * Around(ahead, brow * sign) * Around(hinge, -std::max(upper, lower));
    bone("Lower").turn = head.turn * Around(hinge, -lower);
    const float twitch = 14 * Bump(std::fmod(moment.time + (isRight ? 2 : 0), 4.3f), 1.2f, .06f);
    const float back = late[Ears] + late[isRight ? EarR : EarL] + twitch;
    bone("Ear").turn = head.turn * Around(forward, -sign * back * .55f) * Around(up, sign * back * .7f) *
                       Around(left, -back * .35f);
  }
  bones[size_t(animal_.Bone("Tongue"))].at += head.turn * vec3(0, -2.5f * now[Tongue], 14 * now[Tongue]);
  bones[size_t(animal_.Bone("Mouth"))].at += head.turn * vec3(0, 0, 11 * now[Mouth]);
}

// Each bone has its own height over the horizon and its own direction, so a tail can lie around a sitting cat.
void Rig::BendTail(std::vector<BonePlace>& bones, const Moment& moment) const {
  constexpr float restingLift = 16.3f, length = 25, thick = 13;
  constexpr int count = 7;
  const Pose& late = moment.late;
  float direction = late[Turn], lift = late[Tail];
  for (int i = 1; i <= count; ++i) {
    const int bone = animal_.Bone("Tail" + std::to_string(i));
    const float share = float(i) / count, waves = late[Wag] * (.4f + share);
    // Direction and lift add up from bone to bone: a Sweep of 70 adds 10 at each of the seven. The
    // lag of .7 makes the wave run towards the tip.
    direction += late[Sweep] / count + waves * std::sin(moment.time * 3.3f - float(i) * .7f);
    if (i > 1)
      lift += late[Curl] * (.5f + share) + late[Wag] * .25f * std::sin(moment.time * 1.9f - float(i));
    // Hung first for its place alone, as the floor limit needs its height; the real turn follows
    // below.
    Hang(bones, bone, {1, 0, 0, 0});
    BonePlace& own = bones[size_t(bone)];
    // The lift at which the far end of the bone comes down to a height of 13. From 25.5 up it may
    // slope down by 30 degrees, from 13 not at all.
    const float lowest = glm::degrees(std::asin(glm::clamp((thick - own.at.y) / length, -1.f, 1.f)));
    if (std::abs(lift) < 90) lift = std::max(lift, lowest);  // on the floor, never in it
    own.turn = Around(up, direction) * Around(left, lift - restingLift);
  }
}
