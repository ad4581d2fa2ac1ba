/*
 * Reads animation files into controllers, keeps those loaded by path, and answers questions about
 * their clips, states and layers. Load goes through the cache to Parse, which builds clips before
 * states and states before transitions, since each step looks up names from the one before. Of
 * builds a controller from ready-made bone movements instead. Copy and Override let one user swap
 * clips while the states stay the same, and ClipOf tells which clip a state plays at the moment.
 */
#include "engine/motion/animation_clip.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/motion/animated_field.h"
#include "engine/motion/bone_clips.h"

static Dict<std::string, Ref<AnimatorController>>& Loaded() {
  static Dict<std::string, Ref<AnimatorController>> loaded;
  return loaded;
}

// Load returns plain pointers to what this cache holds, so whoever needs a controller beyond this
// call must hold a Ref of their own. The next Load reads the file again.
void AnimatorController::Forget() { Loaded().clear(); }

AnimationClip* AnimatorController::FindClip(std::string_view name) const {
  for (const Ref<AnimationClip>& clip : clips)
    if (clip->name == name) return clip.Get();
  return nullptr;
}

// "stage/ways" is read from animations/stage/ways.xml in the read-only folder. A file that can't
// be read is not remembered, so the next call tries again; one with mistakes is kept with whatever
// could be used.
AnimatorController* AnimatorController::Load(const std::string& path) {
  if (path.empty()) return nullptr;
  if (const Ref<AnimatorController>* known = Loaded().Find(path)) return known->Get();
  std::string text;
  if (!Files::Read(GameFolders().readOnly + "/animations/" + path + ".xml", text)) return nullptr;
  return (Loaded()[path] = Parse(path, text)).Get();
}

// The last slash parts the file from the clip, so folders may stand before it. A path without a
// slash names no file and ends in the warning.
Ref<AnimationClip> AnimatorController::LoadClip(const std::string& path) {
  const std::size_t slash = path.rfind('/');
  const AnimatorController* from = slash == path.npos ? nullptr : Load(path.substr(0, slash));
  AnimationClip* clip = from ? from->FindClip(std::string_view(path).substr(slash + 1)) : nullptr;
  if (!clip) LogWarning("There is no clip {0}", path);
  return clip;
}

// The result points into `states` and holds only until that vector changes.
const AnimationState* AnimatorController::FindState(std::string_view name, int layer) const {
  for (const AnimationState& state : states)
    if (state.name == name && (layer < 0 || state.layer == layer)) return &state;
  return nullptr;
}

int AnimatorController::FindLayer(std::string_view name) const {
  const auto found = std::ranges::find(layers, name, &AnimationLayer::name);
  return found == layers.end() ? -1 : int(found - layers.begin());
}

// The clips themselves are shared, while the states are the copy's own. Each clip starts out
// paired with itself, which gives Override something to find; a copy of a copy keeps the
// replacements already made.
Ref<AnimatorController> AnimatorController::Copy() const {
  Ref<AnimatorController> copy(new AnimatorController(*this));
  if (overrides_.empty())
    for (const Ref<AnimationClip>& clip : clips) copy->overrides_.push_back({clip, clip});
  return copy;
}

// A pair without `inUse` brings the clip's own version back. If `pairs` names a clip twice, the
// later pair counts.
void AnimatorController::Override(const std::vector<ClipPair>& pairs) {
  for (const ClipPair& pair : pairs) {
    const auto known = std::ranges::find(overrides_, pair.own, &ClipPair::own);
    if (pair.own && known != overrides_.end()) known->inUse = pair.inUse ? pair.inUse : pair.own;
  }
}

// Without pairs, or for a state whose clip has none, the state's own clip is the answer.
AnimationClip* AnimatorController::ClipOf(const AnimationState& state) const {
  for (const ClipPair& pair : overrides_)
    if (pair.own == state.clip) return pair.inUse.Get();
  return state.clip.Get();
}

// Needs at least one key, and times that rise strictly; ReadKeys sees to both. Before the first
// key and after the last the value stands still.
Vector4 BoneKeys::At(float time) const {
  const auto after = std::ranges::upper_bound(times, time);
  if (after == times.begin()) return values.front();
  if (after == times.end()) return values.back();
  const std::size_t i = std::size_t(after - times.begin());
  // The gap can't be 0, as no two keys share a time. Between keys at 0 and 0.3, time 0.075 gives a
  // way of 0.25, which the curve below softens to 0.0625 * 2.5, about 0.16.
  const float way = (time - times[i - 1]) / (times[i] - times[i - 1]);
  return MixValues(isPlace ? AnimatedField::Place : AnimatedField::Turn, values[i - 1], values[i],
                   way * way * (3 - 2 * way));
}

// "0: 0 0 0, 0.3: 14 0 0": degrees about the axes, or metres along them.
static bool ReadKeys(const std::string& text, BoneKeys& out) {
  for (const std::string& key : Split(text, ',')) {
    const std::vector<std::string> halves = Split(key, ':');
    float time = 0;
    Vector3 value;
    if (halves.size() != 2 || !ParseFloat(halves[0], time)) return false;
    if (std::sscanf(halves[1].c_str(), "%f %f %f", &value.x, &value.y, &value.z) != 3) return false;
    // A time that doesn't rise breaks the search in At and could make it divide by 0. On failure
    // `out` may already hold the earlier keys, so the caller must drop it.
    if (!out.times.empty() && time <= out.times.back()) return false;
    const Quaternion turn = Quaternion::Euler(value);
    out.times.push_back(time);
    out.values.push_back(out.isPlace ? Vector4{value.x, value.y, value.z, 0}
                                     : Vector4{turn.x, turn.y, turn.z, turn.w});
  }
  return !out.times.empty();
}

Ref<AnimatorController> AnimatorController::Of(const std::shared_ptr<const BoneClips>& movements) {
  Ref<AnimatorController> controller(new AnimatorController);
  // The empty state comes first and is thereby the default of layer 0, so no movement starts
  // unasked.
  controller->states.emplace_back();
  for (const BoneClip& movement : movements->clips) {
    const Ref<AnimationClip> clip(new AnimationClip);
    clip->name = movement.name;
    clip->length = movement.Length();
    // This pointer leads to one movement but shares ownership of the whole set, so the set lives
    // as long as any of its clips.
    clip->movement = std::shared_ptr<const BoneClip>(movements, &movement);
    controller->clips.push_back(clip);
    controller->states.push_back({clip->name, clip, 0, false, 1});
  }
  return controller;
}

namespace {

// An animation's file, while it is read: whoever wrote it is told the line of each mistake.
struct Source {
  // Both members only refer to what the caller owns, so a Source must not outlive the arguments of
  // Parse.
  const std::string& path;
  std::string_view text;

  void Error(std::ptrdiff_t offset, std::string_view problem) const {
    const auto before = text.substr(0, static_cast<std::size_t>(std::max<std::ptrdiff_t>(0, offset)));
    LogError("{0}.xml:{1}: {2}", path, 1 + std::ranges::count(before, '\n'), problem);
  }
  void Error(const pugi::xml_node& element, std::string_view problem) const {
    Error(element.offset_debug(), problem);
  }
  // A missing attribute quietly gives `otherwise`; only one that is there but is no number gets
  // logged.
  float Number(const pugi::xml_node& element, const char* name, float otherwise = 0) const {
    const pugi::xml_attribute attribute = element.attribute(name);
    float number = otherwise;
    if (attribute && !ParseFloat(attribute.value(), number))
      Error(element, Format("{0} can't be \"{1}\"", name, attribute.value()));
    return number;
  }
};

}  // namespace

// A broken child is logged and left out, and the rest of the clip is still used. The length grows
// to the last key of the tracks and bones; events don't lengthen it.
static Ref<AnimationClip> ReadClip(const Source& source, const pugi::xml_node& element) {
  Ref<AnimationClip> clip(new AnimationClip);
  clip->name = element.attribute("name").value();
  clip->text = element.attribute("text").value();
  for (const pugi::xml_node& child : element.children()) {
    if (std::string_view(child.name()) == "Event") {
      clip->events.push_back({source.Number(child, "time"), child.attribute("call").value(),
                              child.attribute("argument").value()});
      continue;
    }
    const std::string_view kind = child.name();
    if (kind == "Turn" || kind == "Place") {
      BoneKeys keys{child.attribute("of").value(), kind == "Place", {}, {}};
      if (!ReadKeys(child.attribute("keys").value(), keys)) {
        source.Error(child, Format("broken keys of {0}", keys.of));
        continue;
      }
      clip->length = std::max(clip->length, keys.times.back());
      clip->bones.push_back(std::move(keys));
      continue;
    }
    AnimationTrack track{child.attribute("of").value(), child.attribute("field").value(), {}};
    // Elements of an unknown name end here too and are reported like a broken track.
    if (kind != "Track" || !ParseText(child.attribute("curve").value(), track.curve)) {
      source.Error(child, Format("a broken {0} of {1}", child.name(), track.field));
      continue;
    }
    clip->length = std::max(clip->length, track.curve.Duration());
    clip->tracks.push_back(std::move(track));
  }
  // Events of the same time keep their order in the file, and that is the order in which they are
  // called.
  std::ranges::stable_sort(clip->events, {}, &ClipEvent::time);
  // A length that is given beats the measured one, even if shorter: with bone keys up to 0.6 and
  // length="0.28" the clip lasts 0.28.
  clip->length = source.Number(element, "length", clip->length);
  return clip;
}

// "speed > 0.2", "calm" or "!calm".
static AnimationCondition ReadCondition(std::string_view text) {
  // Each form becomes one comparison: "!calm" is calm = 0, "calm" is calm differs from 0, and
  // "speed > 0.2" keeps its sign and number.
  text = Trim(text);
  if (text.starts_with('!')) return {std::string(Trim(text.substr(1))), '=', 0};
  const std::size_t sign = text.find_first_of("<>=");
  if (sign == text.npos) return {std::string(text), '!', 0};
  return {std::string(Trim(text.substr(0, sign))), text[sign],
          std::strtof(std::string(text.substr(sign + 1)).c_str(), nullptr)};
}

static void ReadTransitions(const Source& source, const pugi::xml_node& top, AnimatorController& controller) {
  // Parameters come first, because the conditions below are checked against them.
  for (const pugi::xml_node& element : top.children("Parameter"))
    controller.parameters[element.attribute("name").value()] = {source.Number(element, "value"),
                                                                element.attribute("trigger").as_bool()};
  for (const pugi::xml_node& element : top.children("Transition")) {
    AnimationTransition transition{element.attribute("from").value(),
                                   element.attribute("to").value(),
                                   {},
                                   source.Number(element, "fade")};
    // Only a transition whose states and parameters all exist is kept. Animator::Pass uses what it
    // finds under these names without asking whether it is null.
    bool isWhole = controller.FindState(transition.to) &&
                   (transition.from.empty() || controller.FindState(transition.from));
    if (const std::string when = element.attribute("when").value(); !when.empty())
      for (const std::string& part : Split(when, ',')) transition.when.push_back(ReadCondition(part));
    for (const AnimationCondition& condition : transition.when)
      isWhole = isWhole && controller.parameters.Find(condition.parameter);
    if (isWhole)
      controller.transitions.push_back(std::move(transition));
    else
      source.Error(element, Format("the way from {0} to {1} names a state or parameter that is not there",
                                   transition.from, transition.to));
  }
}

// Never returns null: after a mistake it logs and goes on with what is left, so even a file that
// can't be parsed gives a controller.
Ref<AnimatorController> AnimatorController::Parse(const std::string& path, std::string_view text) {
  Ref<AnimatorController> controller(new AnimatorController);
  pugi::xml_document document;
  // load_buffer parses a copy, so `text` stays unchanged and Source can count its lines.
  const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  const Source source{path, text};
  if (!result) source.Error(result.offset, result.description());
  const pugi::xml_node top = document.document_element();
  for (const pugi::xml_node& element : top.children("Clip"))
    controller->clips.push_back(ReadClip(source, element));
  for (const pugi::xml_node& element : top.children("Layer"))
    controller->layers.push_back({element.attribute("name").value(), source.Number(element, "weight", 1),
                                  element.attribute("adds").as_bool()});
  if (controller->layers.empty()) controller->layers.emplace_back();
  for (const pugi::xml_node& element : top.children("State")) {
    const char* layer = element.attribute("layer").value();
    // A state that names no layer belongs to layer 0.
    AnimationState state{element.attribute("name").value(),
                         controller->FindClip(element.attribute("clip").value()),
                         *layer ? controller->FindLayer(layer) : 0, element.attribute("loop").as_bool(),
                         source.Number(element, "speed", 1)};
    if (state.layer < 0) {
      source.Error(element, Format("there is no layer {0}", layer));
      continue;
    }
    // A state whose clip is missing is logged but kept, so that transitions may still name it; it
    // just has nothing to play.
    if (!state.clip && *element.attribute("clip").value())
      source.Error(element, Format("there is no clip {0}", element.attribute("clip").value()));
    controller->states.push_back(state);
  }
  const std::string_view initial = top.attribute("default").value();
  // This must come before ReadTransitions, or a transition could not name a clip that has no State
  // element.
  for (const Ref<AnimationClip>& clip : controller->clips)
    if (!controller->FindState(clip->name)) controller->states.push_back({clip->name, clip, 0, false, 1});
  ReadTransitions(source, top, *controller);
  if (initial.empty()) {
    // Nothing plays by itself: a state that does nothing comes first.
    controller->states.insert(controller->states.begin(), AnimationState{});
  } else {
    // Puts the default in front and keeps the order of the others, since the first state of each
    // layer is the one that layer starts with. Transitions hold names, not pointers, so moving the
    // states doesn't harm them.
    std::ranges::stable_partition(controller->states,
                                  [&](const AnimationState& state) { return state.name == initial; });
  }
  return controller;
}
