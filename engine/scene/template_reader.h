// Builds the tree of a Template from its text. Its words are told in template.h.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/type_info.h"
#include "engine/scene/template.h"

namespace pugi {
// Declared here so that this header needs no pugixml include: the class is used only by reference
// below.
class xml_node;
}

class TemplateReader {
 public:
  // The Template is kept by reference and must outlive the reader.
  explicit TemplateReader(Template& made) : made_(made) {}
  void Read(std::string_view text);

 private:
  struct Wire {  // a reference or event that waits until the whole tree stands
    // These pointers own nothing: the object, its component and the field's description must still
    // exist when the Wire is connected.
    SceneObject* object;
    Component* component;
    const TypeInfo::Field* field;
    // A copy of its own, so it doesn't depend on the text or the parsed document staying in
    // memory.
    std::string value;
    int line;
  };

  Ref<SceneObject> ReadElement(const pugi::xml_node& element, SceneObject* parent);
  Ref<SceneObject> MakeObject(const pugi::xml_node& element, SceneObject* parent);
  static void GiveRects(SceneObject& object);
  void ReadComponent(const pugi::xml_node& element, SceneObject& object);
  void ReadAttributes(const pugi::xml_node& element, SceneObject& object, Component* only);
  bool ReadObjectAttribute(SceneObject& object, std::string_view name, const std::string& value, int line);
  bool ReadRectAttribute(SceneObject& object, std::string_view name, const std::string& value, int line);
  void ReadField(SceneObject& object, Component* only, std::string_view name, const std::string& value,
                 int line);
  void SetField(SceneObject& object, Component& component, const TypeInfo::Field& field,
                const std::string& value, int line);

  void Connect(const Wire& wire);
  void ConnectReference(const Wire& wire, void* place, const TypeInfo& type, std::string_view target);
  void ConnectEvent(const Wire& wire);
  void FillByName(SceneObject& object);

  int LineOf(const pugi::xml_node& element) const;
  void Error(int line, std::string_view text);

  Template& made_;
  // A view without ownership: its characters must stay in memory for as long as this is read.
  std::string_view text_;
  std::vector<Wire> wires_;
};
