/*
 * Turns XML files of the read-only folder into trees that belong to no scene, and keeps them by
 * path. Load reads a file once and has Parse build it; Parse alone keeps nothing. The table owns
 * what Load returns, so a plain pointer may end with Forget. CopyRoots leaves the kept tree
 * untouched.
 */
#include "engine/scene/template.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/scene/object_copier.h"
#include "engine/scene/template_reader.h"

static Dict<std::string, Ref<Template>>& Loaded() {
  static Dict<std::string, Ref<Template>> loaded;
  return loaded;
}

Template::~Template() {
  for (const Ref<SceneObject>& root : roots_) root->Discard();
}

void Template::Forget() { Loaded().clear(); }

const Template* Template::Load(const std::string& path) {
  // A known entry may hold null, namely while that path is being parsed.
  if (const Ref<Template>* known = Loaded().Find(path)) return known->Get();
  std::string text;
  if (!Files::Read(GameFolders().readOnly + "/templates/" + path + ".xml", text)) return nullptr;
  Loaded()[path] = nullptr;  // not to be found while it is made: it can't be a part of itself
  const Ref<Template> made = Parse(path, text);
  for (const std::string& error : made->errors) LogError("{0}", error);
  // Looked up afresh, since parsing may have loaded parts into the same table.
  Loaded()[path] = made;
  return made.Get();
}

Ref<Template> Template::Parse(std::string path, std::string_view text) {
  Ref<Template> made(new Template);
  made->path = std::move(path);
  TemplateReader(*made).Read(text);
  return made;
}

std::vector<std::string> Template::All() {
  std::vector<std::string> paths;
  const std::filesystem::path folder = GameFolders().readOnly + "/templates";
  std::error_code error;
  // "templates/ui/Popup.xml" is listed as "ui/Popup", the form that Load takes. An error ends the
  // walk with the paths found so far.
  for (std::filesystem::recursive_directory_iterator entry(folder, error), end; !error && entry != end;
       entry.increment(error))
    if (entry->path().extension() == ".xml")
      paths.push_back(entry->path().lexically_relative(folder).replace_extension().generic_string());
  std::sort(paths.begin(), paths.end());
  return paths;
}

std::vector<Ref<SceneObject>> Template::CopyRoots() const {
  std::vector<Ref<SceneObject>> copies;
  for (const Ref<SceneObject>& root : roots_) copies.push_back(ObjectCopier().Copy(*root));
  return copies;
}
