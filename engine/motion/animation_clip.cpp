#include "engine/motion/animation_clip.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"

static Dict<std::string, Ref<AnimatorController>>& Loaded() {
  static Dict<std::string, Ref<AnimatorController>> loaded;
  return loaded;
}

void AnimatorController::Forget() { Loaded().clear(); }

AnimationClip* AnimatorController::FindClip(std::string_view name) const {
  for (const Ref<AnimationClip>& clip : clips)
    if (clip->name == name) return clip.Get();
  return nullptr;
}

AnimatorController* AnimatorController::Load(const std::string& path) {
  if (path.empty()) return nullptr;
  if (const Ref<AnimatorController>* known = Loaded().Find(path)) return known->Get();
  std::string text;
  if (!Files::Read(GameFolders().readOnly + "/animations/" + path + ".xml", text)) return nullptr;
  return (Loaded()[path] = Parse(path, text)).Get();
}

static Ref<AnimationClip> ReadClip(const std::string& path, const pugi::xml_node& element) {
  Ref<AnimationClip> clip(new AnimationClip);
  clip->name = element.attribute("name").value();
  for (const pugi::xml_node& child : element.children()) {
    if (std::string_view(child.name()) == "Event") {
      clip->events.push_back({child.attribute("time").as_float(), child.attribute("call").value(),
                              child.attribute("argument").value()});
      continue;
    }
    AnimationTrack track{child.attribute("of").value(), child.attribute("field").value(), {}};
    if (std::string_view(child.name()) != "Track" ||
        !ParseText(child.attribute("curve").value(), track.curve)) {
      LogError("{0}.xml: clip {1}: a broken {2} of {3}", path, clip->name, child.name(), track.field);
      continue;
    }
    clip->length = std::max(clip->length, track.curve.Duration());
    clip->tracks.push_back(std::move(track));
  }
  std::ranges::stable_sort(clip->events, {}, &ClipEvent::time);
  clip->length = element.attribute("length").as_float(clip->length);
  return clip;
}

// "speed > 0.2", "calm" or "!calm".
static AnimationCondition ReadCondition(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('!')) return {std::string(Trim(text.substr(1))), '=', 0};
  const std::size_t sign = text.find_first_of("<>=");
  if (sign == text.npos) return {std::string(text), '!', 0};
  return {std::string(Trim(text.substr(0, sign))), text[sign],
          std::strtof(std::string(text.substr(sign + 1)).c_str(), nullptr)};
}

static void ReadTransitions(const std::string& path, const pugi::xml_node& top,
                            AnimatorController& controller) {
  for (const pugi::xml_node& element : top.children("Parameter"))
    controller.parameters[element.attribute("name").value()] = {element.attribute("value").as_float(),
                                                                element.attribute("trigger").as_bool()};
  const auto hasState = [&](const std::string& name) {
    return std::ranges::find(controller.states, name, &AnimationState::name) != controller.states.end();
  };
  for (const pugi::xml_node& element : top.children("Transition")) {
    AnimationTransition transition{element.attribute("from").value(), element.attribute("to").value(), {}};
    bool isWhole = hasState(transition.to) && (transition.from.empty() || hasState(transition.from));
    if (const std::string when = element.attribute("when").value(); !when.empty())
      for (const std::string& part : Split(when, ',')) transition.when.push_back(ReadCondition(part));
    for (const AnimationCondition& condition : transition.when)
      isWhole = isWhole && controller.parameters.Find(condition.parameter);
    if (isWhole)
      controller.transitions.push_back(std::move(transition));
    else
      LogError("{0}.xml: the way from {1} to {2} names a state or parameter that is not there", path,
               transition.from, transition.to);
  }
}

Ref<AnimatorController> AnimatorController::Parse(const std::string& path, std::string_view text) {
  Ref<AnimatorController> controller(new AnimatorController);
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  if (!result) LogError("{0}.xml: {1}", path, result.description());
  const pugi::xml_node top = document.document_element();
  for (const pugi::xml_node& element : top.children("Clip"))
    controller->clips.push_back(ReadClip(path, element));
  for (const pugi::xml_node& element : top.children("State")) {
    AnimationState state{element.attribute("name").value(),
                         controller->FindClip(element.attribute("clip").value()),
                         element.attribute("layer").as_int(), element.attribute("loop").as_bool(),
                         element.attribute("speed").as_float(1)};
    if (!state.clip && *element.attribute("clip").value())
      LogError("{0}.xml: state {1}: there is no clip {2}", path, state.name,
               element.attribute("clip").value());
    controller->states.push_back(state);
  }
  const auto hasState = [&](std::string_view name) {
    return std::ranges::any_of(controller->states,
                               [&](const AnimationState& state) { return state.name == name; });
  };
  const std::string_view initial = top.attribute("default").value();
  for (const Ref<AnimationClip>& clip : controller->clips)
    if (!hasState(clip->name)) controller->states.push_back({clip->name, clip, 0, false, 1});
  ReadTransitions(path, top, *controller);
  if (initial.empty()) {
    // Nothing plays by itself: a state that does nothing comes first.
    controller->states.insert(controller->states.begin(), AnimationState{});
  } else {
    std::ranges::stable_partition(controller->states,
                                  [&](const AnimationState& state) { return state.name == initial; });
  }
  return controller;
}
