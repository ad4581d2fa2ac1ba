/*
 * Builds the objects of a template from XML in two passes. The first, ReadElement, goes down the
 * elements, makes an object for each, adds its components and sets plain values; references and
 * events are only noted as wires, because their targets may stand further down. Once the whole
 * tree exists, Connect resolves the wires, and FillByName then fills references that are still
 * unset. Mistakes are gathered in the template's errors with their line, and reading goes on,
 * except after XML that can't be parsed. The tree is linked directly instead of through SetParent,
 * so no object enters a scene or becomes active here.
 */
#include "engine/scene/template_reader.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/scene/object_copier.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"

namespace {

// Anchors are fractions of the parent's rectangle, with y growing upwards: topLeft is 0, 1. Where
// minimum and maximum differ, that side stretches with the parent.
struct AnchorPreset {
  std::string_view name;
  Vector2 minimum, maximum, pivot;
};
constexpr AnchorPreset anchorPresets[] = {
    {"fill", {0, 0}, {1, 1}, {0.5f, 0.5f}},
    {"center", {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}},
    {"top", {0.5f, 1}, {0.5f, 1}, {0.5f, 1}},
    {"bottom", {0.5f, 0}, {0.5f, 0}, {0.5f, 0}},
    {"left", {0, 0.5f}, {0, 0.5f}, {0, 0.5f}},
    {"right", {1, 0.5f}, {1, 0.5f}, {1, 0.5f}},
    {"topLeft", {0, 1}, {0, 1}, {0, 1}},
    {"topRight", {1, 1}, {1, 1}, {1, 1}},
    {"bottomLeft", {0, 0}, {0, 0}, {0, 0}},
    {"bottomRight", {1, 0}, {1, 0}, {1, 0}},
    {"acrossTop", {0, 1}, {1, 1}, {0.5f, 1}},
    {"acrossCenter", {0, 0.5f}, {1, 0.5f}, {0.5f, 0.5f}},
    {"acrossBottom", {0, 0}, {1, 0}, {0.5f, 0}},
    {"downLeft", {0, 0}, {0, 1}, {0, 0.5f}},
    {"downCenter", {0.5f, 0}, {0.5f, 1}, {0.5f, 0.5f}},
    {"downRight", {1, 0}, {1, 1}, {1, 0.5f}},
};

// ReadRectAttribute must handle each of these names; its last branch takes whatever is left as the
// margin.
constexpr std::string_view rectAttributes[] = {"anchor", "pivot",  "size",  "width",
                                               "height", "offset", "margin"};

bool IsRectAttribute(std::string_view name) {
  return std::ranges::find(rectAttributes, name) != std::end(rectAttributes);
}

bool ParseBool(std::string_view text, bool& out) {
  // Text that is neither word still sets out to false; the result tells whether it was one of the
  // two.
  out = text == "true";
  return out || text == "false";
}

}  // namespace

void TemplateReader::Error(int line, std::string_view text) {
  made_.errors.push_back(Format("{0}.xml:{1}: {2}", made_.path, line, text));
}

int TemplateReader::LineOf(const pugi::xml_node& element) const {
  const auto offset = static_cast<std::size_t>(std::max<std::ptrdiff_t>(0, element.offset_debug()));
  return 1 + static_cast<int>(std::ranges::count(text_.substr(0, offset), '\n'));
}

void TemplateReader::Read(std::string_view text) {
  text_ = text;
  pugi::xml_document document;
  const pugi::xml_parse_result result =
      document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) {
    // The offset is limited to the text's length, so that the count stays inside it.
    const auto offset = std::min(static_cast<std::size_t>(result.offset), text.size());
    Error(1 + static_cast<int>(std::ranges::count(text.substr(0, offset), '\n')), result.description());
    return;
  }
  pugi::xml_node top = document.document_element();
  // A scene has several roots; they stand in an element <Scene>.
  if (std::string_view(top.name()) == "Scene") {
    for (const pugi::xml_node& child : top.children())
      if (child.type() == pugi::node_element) made_.roots_.push_back(ReadElement(child, nullptr));
  } else {
    made_.roots_.push_back(ReadElement(top, nullptr));
  }
  // Wires come before FillByName, so a target that the file names wins over one that merely bears
  // the field's name. A reference whose wire found nothing is still unset and gets its chance by
  // name.
  for (const Wire& wire : wires_) Connect(wire);
  for (const Ref<SceneObject>& root : made_.roots_) FillByName(*root);
}

// All below a rectangle are rectangles: a part may have been written without one.
void TemplateReader::GiveRects(SceneObject& object) {
  // Stops at the first rectangle, counting on all below it having theirs already.
  if (object.rect_) return;
  object.Add(RectTransform::Info());
  for (const Ref<SceneObject>& child : object.children_) GiveRects(*child);
}

// An element is a plain object, one with a component, or a copy of a part: templates/parts/<element>.
Ref<SceneObject> TemplateReader::MakeObject(const pugi::xml_node& element, SceneObject* parent) {
  const std::string type = element.name();
  // A template attribute names the part; without one, or with an empty one, <MainButton> stands
  // for "parts/MainButton".
  const std::string partPath =
      *element.attribute("template").value() ? element.attribute("template").value() : "parts/" + type;
  const TypeInfo* component = type == "Object" ? nullptr : TypeInfo::Find(type);
  // A type that exists but is no component counts as unknown, so the name is looked for among the
  // parts.
  if (component && !component->Is(Component::Info())) component = nullptr;
  Ref<SceneObject> object;
  // With a template attribute even the name of a component makes a copy; the component is then
  // added below if the part lacks it.
  const bool isPart = element.attribute("template") || (!component && type != "Object");
  const Template* part = isPart ? Template::Load(partPath) : nullptr;
  if (part && !part->Roots().empty()) {
    // Only the first root of a part is copied. The copy belongs to this tree alone, so attributes
    // can change it without touching the part.
    object = ObjectCopier().Copy(*part->Roots().front());
    if (type != "Object") object->name = type;  // not that of the part which this one is made of
  } else {
    // A missing part still gives an empty object, so that the elements below have a parent and
    // their own mistakes are reported as well.
    if (isPart)
      Error(LineOf(element), "there is neither a component " + type + " nor a template " + partPath);
    object = Ref<SceneObject>(new SceneObject(type));
  }
  if (parent) {
    // The parent is set before the attributes are read, so the layer is inherited first and an own
    // layer attribute can replace it.
    object->parent_ = parent;
    object->layer = parent->layer;
    parent->children_.push_back(object);
  }
  const bool hasRectAttributes = std::ranges::any_of(
      element.attributes(),
      [](const pugi::xml_attribute& attribute) { return IsRectAttribute(attribute.name()); });
  // One rectangle attribute is enough to need a rectangle, and ReadAttributes relies on finding it
  // here. Below a rectangle it is needed without any attribute.
  if (hasRectAttributes || (parent && parent->rect_)) GiveRects(*object);
  if (component && !object->Get(*component)) object->Add(*component);
  return object;
}

Ref<SceneObject> TemplateReader::ReadElement(const pugi::xml_node& element, SceneObject* parent) {
  const Ref<SceneObject> object = MakeObject(element, parent);
  // Components first: an attribute of the element may belong to any of them.
  for (const pugi::xml_node& child : element.children())
    if (std::string_view(child.name()) == "component") ReadComponent(child, *object);
  // The child elements don't exist yet at this point. A name such as label.key therefore reaches
  // only objects that a copied part has brought along, while a layer set here is passed on to the
  // children when they are made.
  ReadAttributes(element, *object, nullptr);
  for (const pugi::xml_node& child : element.children())
    if (child.type() == pugi::node_element && std::string_view(child.name()) != "component")
      ReadElement(child, object.Get());
  return object;
}

void TemplateReader::ReadComponent(const pugi::xml_node& element, SceneObject& object) {
  const TypeInfo* type = TypeInfo::Find(element.attribute("type").value());
  if (!type || !type->Is(Component::Info())) {
    Error(LineOf(element), "there is no component " + std::string(element.attribute("type").value()));
    return;
  }
  // The attributes go to this one component, even if another on the object has a field of the same
  // name.
  ReadAttributes(element, object, object.Add(*type));
}

void TemplateReader::ReadAttributes(const pugi::xml_node& element, SceneObject& object, Component* only) {
  const int line = LineOf(element);
  for (const pugi::xml_attribute& attribute : element.attributes()) {
    const std::string_view name = attribute.name();
    // Here type names the component itself. On an object's element it may be a field, as in <Text
    // type="body">.
    if (name == "type" && only) continue;
    if (name == "template") continue;
    if (only && name == "enabled") {
      if (!ParseBool(attribute.value(), only->enabled_)) Error(line, "enabled is true or false");
      continue;
    }
    // The object's own names come first, then the rectangle's, then the fields. A component's
    // field called name or scale is thus reached only through a component element.
    if (!only && ReadObjectAttribute(object, name, attribute.value(), line)) continue;
    if (!only && IsRectAttribute(name) && ReadRectAttribute(object, name, attribute.value(), line)) continue;
    ReadField(object, only, name, attribute.value(), line);
  }
}

// The result tells whether the name is one of the object's own, not whether the value was good. A
// bad value is reported here and still gives true, so that no component is searched for the name.
bool TemplateReader::ReadObjectAttribute(SceneObject& object, std::string_view name, const std::string& value,
                                         int line) {
  bool fits = true;
  if (name == "name") {
    object.name = value;
  } else if (name == "active") {
    fits = ParseBool(value, object.activeSelf_);
  } else if (name == "layer") {
    SceneLayer layer;
    // The cast turns negative numbers into very large ones, so a single comparison refuses both
    // ends: -1 becomes 4294967295.
    fits = ParseEnum(value, layer) && static_cast<unsigned>(layer) < 32;
    // A copied part already has children, and they must follow.
    if (fits) object.SetLayerWithChildren(static_cast<int>(layer));
  } else if (name == "position") {
    fits = ParseText(value, object.position_);
    // LocalPosition asks the rectangle where there is one, so position_ alone would have no
    // effect.
    if (fits && object.rect_) object.rect_->anchoredPosition = object.position_;
  } else if (name == "rotation") {
    fits = ParseText(value, object.rotation_);
  } else if (name == "scale") {
    float all;
    fits = ParseText(value, object.scale_);
    // A single number stands for all three axes: "2" gives 2, 2, 2.
    if (!fits && ParseFloat(value, all)) {
      object.scale_ = {all, all, all};
      fits = true;
    }
  } else {
    return false;
  }
  if (!fits) Error(line, Format("{0} can't be \"{1}\"", name, value));
  return true;
}

bool TemplateReader::ReadRectAttribute(SceneObject& object, std::string_view name, const std::string& value,
                                       int line) {
  // The object must have a rectangle. MakeObject sees to it for an element's own attributes, and
  // ReadField checks it for objects below.
  RectTransform& rect = *object.rect_;
  Vector4 four;
  Vector2 two;
  float one;
  bool fits = true;
  if (name == "anchor") {
    const auto preset = std::ranges::find(anchorPresets, std::string_view(value), &AnchorPreset::name);
    if (preset != std::end(anchorPresets)) {
      // Attributes work in the order in which they are written. A preset replaces the pivot and
      // clears the size along stretched sides, so a pivot, size or margin belongs after the
      // anchor.
      rect.anchorMin = preset->minimum;
      rect.anchorMax = preset->maximum;
      rect.pivot = preset->pivot;
      // A stretched side keeps no size of its own until a margin or a size is given.
      if (rect.anchorMin.x != rect.anchorMax.x) rect.sizeDelta.x = 0;
      if (rect.anchorMin.y != rect.anchorMax.y) rect.sizeDelta.y = 0;
    } else if ((fits = ParseText(value, four))) {
      // Four numbers are the minimum's x and y, then the maximum's x and y; pivot and size stay as
      // they are.
      rect.anchorMin = {four.x, four.y};
      rect.anchorMax = {four.z, four.w};
    }
  } else if (name == "pivot") {
    fits = ParseText(value, rect.pivot);
  } else if (name == "size") {
    fits = ParseText(value, rect.sizeDelta);
  } else if (name == "width") {
    fits = ParseFloat(value, rect.sizeDelta.x);
  } else if (name == "height") {
    fits = ParseFloat(value, rect.sizeDelta.y);
  } else if (name == "offset") {
    fits = ParseText(value, two);
    if (fits) rect.anchoredPosition = two;
  } else {  // margin: all, or left, top, right, bottom; only along stretched sides
    if (ParseFloat(value, one))
      four = {one, one, one, one};
    else
      fits = ParseText(value, four);
    // Sides that aren't stretched keep their present offsets. With both stretched, "10, 20, 30,
    // 40" gives the minimum 10, 40 and the maximum -30, -20, as the right and top margins point
    // inwards from the far edges.
    const bool wide = rect.anchorMin.x != rect.anchorMax.x, high = rect.anchorMin.y != rect.anchorMax.y;
    Vector2 minimum = rect.OffsetMin(), maximum = rect.OffsetMax();
    if (wide) minimum.x = four.x, maximum.x = -four.z;
    if (high) minimum.y = four.w, maximum.y = -four.y;
    if (fits) rect.SetOffsets(minimum, maximum);
  }
  if (!fits) Error(line, Format("{0} can't be \"{1}\"", name, value));
  return true;
}

void TemplateReader::ReadField(SceneObject& object, Component* only, std::string_view name,
                               const std::string& value, int line) {
  SceneObject* target = &object;
  std::string_view fieldName = name;
  // Splits at the last point: "label.key" is the field key of the object label. Find looks only
  // below the object, so its own name doesn't count here.
  if (const std::size_t point = name.rfind('.'); point != name.npos) {
    target = object.Find(name.substr(0, point));
    fieldName = name.substr(point + 1);
    if (!target) return Error(line, Format("there is no object {0} in it", name.substr(0, point)));
    if (ReadObjectAttribute(*target, fieldName, value, line)) return;
    if (target->rect_ && IsRectAttribute(fieldName) && ReadRectAttribute(*target, fieldName, value, line))
      return;
  }
  for (const Ref<Component>& component : target->components_) {
    if (only && component.Get() != only) continue;
    // The first component with such a field takes the value, in the order in which they were
    // added. A later one with the same field needs a component element.
    if (const TypeInfo::Field* field = component->Type().FindField(fieldName))
      return SetField(*target, *component, *field, value, line);
  }
  Error(line, Format("nothing here has a field {0}", name));
}

void TemplateReader::SetField(SceneObject& object, Component& component, const TypeInfo::Field& field,
                              const std::string& value, int line) {
  const TypeInfo& type = field.type();
  const bool isListOfReferences = type.kind == TypeInfo::List && type.element().kind == TypeInfo::Reference;
  // These may name objects that haven't been read yet, so they wait for Connect.
  if (type.kind == TypeInfo::Reference || type.kind == TypeInfo::Event || isListOfReferences) {
    wires_.push_back({&object, &component, &field, value, line});
    return;
  }
  try {
    // Records, lists and maps are written as JSON, everything else as plain text. A JsonError
    // costs only this attribute, and the reading goes on.
    if (type.kind == TypeInfo::Record || type.kind == TypeInfo::List || type.kind == TypeInfo::Map)
      ReadJson(value, field.In(&component), type, JsonLists::Replace);
    else
      ReadPlainValue(value, field.In(&component), type);
  } catch (const JsonError& error) {
    Error(line, Format("{0}: {1}", field.name, error.what()));
  }
}

// ---- references and events, once the whole tree stands

void TemplateReader::Connect(const Wire& wire) {
  const TypeInfo& type = wire.field->type();
  void* place = wire.field->In(wire.component);
  if (type.kind == TypeInfo::Event) return ConnectEvent(wire);
  if (type.kind == TypeInfo::Reference) return ConnectReference(wire, place, type, wire.value);
  // A copied part may have filled the list already; the attribute replaces it instead of adding to
  // it.
  type.clear(place);
  // "a, ,b" gives three entries with the middle one unset, so positions in the list keep their
  // meaning.
  for (const std::string& part : Split(wire.value, ','))  // an empty part is an empty slot
    ConnectReference(wire, type.add(place, {}), type.element(), Trim(part));
}

void TemplateReader::ConnectReference(const Wire& wire, void* place, const TypeInfo& type,
                                      std::string_view target) {
  if (target.empty()) return;
  SceneObject* found = nullptr;  // below, else anywhere in the template, nearest first
  // Each step tries the object itself and then all below it, before going one parent up. With the
  // same name in two places, the one within the nearer ancestor wins. A target with a slash is
  // followed as a path from each of these ancestors.
  for (SceneObject* from = wire.object; from && !found; from = from->parent_)
    found = from->name == target              ? from
            : target.find('/') == target.npos ? from->Find(target)
                                              : from->FindPath(target);
  if (!found) return Error(wire.line, Format("{0}: there is no object {1}", wire.field->name, target));
  // The object itself is offered first, then its components in order; the first that the field's
  // type accepts is taken.
  if (type.assign(place, found)) return;
  for (const Ref<Component>& component : found->components_)
    if (type.assign(place, component.Get())) return;
  Error(wire.line, Format("{0}: {1} has no {2}", wire.field->name, target, type.name));
}

void TemplateReader::ConnectEvent(const Wire& wire) {
  // [object.]Operation[:argument]
  const std::size_t colon = wire.value.find(':');
  const std::string call = wire.value.substr(0, colon);
  const std::size_t point = call.rfind('.');
  const std::string operation = point == call.npos ? call : call.substr(point + 1);
  SceneObject* first = wire.object;
  if (point != call.npos) {
    first = nullptr;
    // Searches outwards like ConnectReference, but takes the part before the point as one name and
    // not as a path.
    for (SceneObject* from = wire.object; from && !first; from = from->parent_)
      first = from->name == call.substr(0, point) ? from : from->Find(call.substr(0, point));
  }
  // Without an object's name the search climbs from the event's own object to the root, and the
  // first component with the operation gets the call. With a name only that object is asked.
  for (SceneObject* object = first; object; object = point == call.npos ? object->parent_ : nullptr) {
    for (const Ref<Component>& component : object->components_) {
      if (!FindOperation(component->Type(), operation)) continue;
      // The call is kept on the object that bears the event, together with the component and field
      // it belongs to.
      wire.object->calls_.push_back({wire.component, wire.field->name, component, operation,
                                     colon == wire.value.npos ? "" : wire.value.substr(colon + 1)});
      return;
    }
  }
  Error(wire.line, Format("{0}: nothing has an operation {1}", wire.field->name, call));
}

// A reference that no attribute named is filled by the object that bears the field's name.
void TemplateReader::FillByName(SceneObject& object) {
  for (const Ref<Component>& component : object.components_) {
    for (const TypeInfo::Field& field : component->Type().fields) {
      const TypeInfo& type = field.type();
      void* place = field.In(component.Get());
      // References that a wire or a copied part has set already are left alone.
      if (type.kind != TypeInfo::Reference || (type.target && type.target(place))) continue;
      // Only objects below are considered, unlike in ConnectReference. Finding none is no error:
      // the reference simply stays unset.
      SceneObject* found = object.Find(field.name);
      if (!found || type.assign(place, found)) continue;
      for (const Ref<Component>& candidate : found->components_)
        if (type.assign(place, candidate.Get())) break;
    }
  }
  for (const Ref<SceneObject>& child : object.children_) FillByName(*child);
}
