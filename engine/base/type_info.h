// What a type looks like at run time: its fields, elements and how to make one. Include it in the .cpp files
// that register types or walk over fields; files that only use records need record.h alone.
#pragma once
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "engine/base/record.h"
#include "engine/base/ref.h"

// What an authored event does, whatever arguments it is raised with.
struct EventCall {
  virtual ~EventCall() = default;
  virtual void Run() = 0;
};

struct TypeInfo {
  enum Kind : unsigned char {
    Bool,
    Signed,
    Unsigned,
    Float,
    Text,
    Enumeration,
    Custom,  // stored as a text of its own form, by ParseText and PrintText
    Record,
    List,
    Map,
    Pointer,    // unique_ptr, shared_ptr, optional: may be absent
    Reference,  // Ref<T>: never in JSON, wired by templates
    Event,      // Event<...>: templates connect it to named operations
    Json,       // JsonText: kept as it was read; or what parse and print make of its JSON
    Others,     // OtherMembers: those of a saved record that no field is for
    Opaque      // a loaded asset: a walk over the fields sees it, nothing stores it
  };
  struct Field {
    std::string name;
    std::size_t offset;
    const TypeInfo& (*type)();
    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
  };
  using Visit = void (*)(void* context, std::string_view key, const void* element);

  Kind kind = Opaque;
  std::string name;  // full, with points: "Game.Wardrobe.GameWardrobeModule"
  std::size_t size = 0, alignment = 1;
  const char* enumText = nullptr;
  const TypeInfo* base = nullptr;
  std::vector<Field> fields;                              // of a record; those of its base come first
  const TypeInfo& (*element)() = nullptr;                 // of a list, map or pointer
  void* (*add)(void*, std::string_view key) = nullptr;    // a list's new last element, the element of a map's
                                                          // key, a pointer's target: made when missing
  void (*remove)(void*, std::string_view key) = nullptr;  // from a map
  void (*each)(const void*, void* context, Visit) = nullptr;
  void (*clear)(void*) = nullptr;                    // what null does
  bool (*parse)(void*, std::string_view) = nullptr;  // from its text form; false when it is none
  std::string (*print)(const void*) = nullptr;
  void (*copy)(void* to, const void* from) = nullptr;         // null when such values can't be copied
  bool (*assign)(void* reference, Object* target) = nullptr;  // false when the target is of another type
  Object* (*target)(const void* reference) = nullptr;
  void (*connect)(void* event, const Object* owner, struct EventCall* call) = nullptr;  // takes the call over
  Object* (*createObject)() = nullptr;          // of a registered type that derives from Object
  std::shared_ptr<void> (*create)() = nullptr;  // of any other registered record

  std::string_view ShortName() const;
  std::string_view Namespace() const;
  bool IsStored() const { return kind != Reference && kind != Event && kind != Opaque && kind != Others; }
  bool Is(const TypeInfo& other) const;  // the type itself or one that extends it
  const Field* FindField(std::string_view fieldName, std::size_t guess = 0) const;

  // A registered type by its full name, or by its short name when only one type has it. Null when unknown.
  static const TypeInfo* Find(std::string_view name);
  static std::vector<const TypeInfo*> Registered();
};

// Text forms of small types that templates and tables hold in one field; overload them for your own.
struct Vector2;
struct Vector3;
struct Vector4;
struct Color;
struct Rect;
struct Quaternion;
bool ParseText(std::string_view text, Vector2& out);  // "10, 20"
bool ParseText(std::string_view text, Vector3& out);
bool ParseText(std::string_view text, Vector4& out);
bool ParseText(std::string_view text, Quaternion& out);  // Euler angles
bool ParseText(std::string_view text, Rect& out);
// "#RRGGBB", "#RRGGBBAA", a name, or a name and its alpha: "ink 0.5".
bool ParseText(std::string_view text, Color& out);
std::string PrintText(const Vector2& value);
std::string PrintText(const Vector3& value);
std::string PrintText(const Vector4& value);
std::string PrintText(const Quaternion& value);
std::string PrintText(const Rect& value);
std::string PrintText(const Color& value);

// ---- how types describe themselves, from here on

struct JsonText;
template <class T>
const TypeInfo& InfoOf();

std::string PointedName(std::string_view typeName);
std::vector<std::string> SplitFieldNames(const char* names);
void CheckForUnlistedFields(const TypeInfo& info, std::size_t firstOwn);  // throws when one lies between
bool RegisterType(std::string_view typeName, const TypeInfo& (*info)());

struct AnyField {
  template <class T>
  operator T() const;
};
template <class T, std::size_t... Index>
constexpr bool HasMoreFieldsThan(std::index_sequence<Index...>) {
  return requires { T{(void(Index), AnyField{})..., AnyField{}}; };
}

template <class T>
struct FieldLister {
  T& sample;
  TypeInfo& info;
  template <class... Fields>
  __attribute__((no_sanitize("vptr"))) void operator()(const char* names, Fields&... fields) {
    constexpr bool derived = requires { typename T::RecordBase; };
    if constexpr (derived) {
      info.base = &T::RecordBase::Info();
      info.fields = info.base->fields;
      // Where several bases are combined, the record's base need not lie at the front.
      const std::ptrdiff_t shift = reinterpret_cast<char*>(static_cast<typename T::RecordBase*>(&sample)) -
                                   reinterpret_cast<char*>(&sample);
      for (TypeInfo::Field& field : info.fields) field.offset += shift;
    }
    if constexpr (std::is_aggregate_v<T>)
      static_assert(!HasMoreFieldsThan<T>(std::make_index_sequence<sizeof...(Fields) + derived>()),
                    "RECORD does not list every field");
    const std::size_t firstOwn = info.fields.size();
    const std::vector<std::string> split = SplitFieldNames(names);
    const std::size_t offsets[] = {
        std::size_t(reinterpret_cast<char*>(&fields) - reinterpret_cast<char*>(&sample))..., 0};
    const TypeInfo& (*const types[])() = {&InfoOf<Fields>..., nullptr};
    for (std::size_t i = 0; i < sizeof...(Fields); ++i)
      info.fields.push_back({split[i], offsets[i], types[i]});
    if constexpr (std::is_aggregate_v<T>) CheckForUnlistedFields(info, firstOwn);
  }
};

template <class T>
__attribute__((no_sanitize("vptr"))) TypeInfo DescribeRecord() {
  TypeInfo info;
  info.kind = TypeInfo::Record;
  info.name = PointedName(TypeName<T>());
  info.size = sizeof(T);
  info.alignment = alignof(T);
  if constexpr (std::is_base_of_v<Object, T> && !std::is_abstract_v<T>) {
    info.createObject = []() -> Object* { return new T(); };
  } else if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
    info.create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    if constexpr (std::is_copy_assignable_v<T>)
      info.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  }
  if constexpr (std::is_base_of_v<Object, T> || std::is_abstract_v<T>) {
    // Only the fields' addresses are taken, so no object is made: it might be abstract, or act when it is made.
    alignas(T) static char place[sizeof(T)];
    T& sample = reinterpret_cast<T&>(place);
    FieldLister<T> lister{sample, info};
    sample.EachField(lister);
  } else {
    T sample{};
    FieldLister<T> lister{sample, info};
    sample.EachField(lister);
  }
  return info;
}

#define REGISTER_TYPE(T)                                                   \
  const TypeInfo& T::Info() {                                              \
    static const TypeInfo info = DescribeRecord<T>();                      \
    return info;                                                           \
  }                                                                        \
  [[maybe_unused]] static const bool REGISTER_NAME(registered, __LINE__) = \
      RegisterType(TypeName<T>(), &T::Info);
#define REGISTER_NAME(a, b) REGISTER_JOIN(a, b)
#define REGISTER_JOIN(a, b) a##b

long long MapKeyNumber(std::string_view key);  // throws when it is no whole number
template <class Key>
Key MapKey(std::string_view key) {
  if constexpr (std::is_same_v<Key, std::string>) {
    return Key(key);
  } else if constexpr (std::is_enum_v<Key> && requires { EnumText(Key()); }) {
    Key value;
    if (!ParseEnum(key, value)) MapKeyNumber(key);
    return value;
  } else {
    return static_cast<Key>(MapKeyNumber(key));
  }
}

template <class T>
TypeInfo Describe() {
  TypeInfo info;
  info.size = sizeof(T);
  info.alignment = alignof(T);
  if constexpr (std::is_copy_assignable_v<T>)
    info.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  if constexpr (std::is_same_v<T, bool>) {
    info.kind = TypeInfo::Bool;
  } else if constexpr (std::is_enum_v<T>) {
    info.kind = TypeInfo::Enumeration;
    if constexpr (requires { EnumText(T()); }) info.enumText = EnumText(T());
  } else if constexpr (std::is_floating_point_v<T>) {
    info.kind = TypeInfo::Float;
  } else if constexpr (std::is_integral_v<T>) {
    info.kind = std::is_signed_v<T> ? TypeInfo::Signed : TypeInfo::Unsigned;
  } else if constexpr (std::is_same_v<T, std::string>) {
    info.kind = TypeInfo::Text;
  } else if constexpr (std::is_same_v<T, JsonText>) {
    info.kind = TypeInfo::Json;
  } else if constexpr (std::is_same_v<T, OtherMembers>) {
    info.kind = TypeInfo::Others;
  } else if constexpr (requires { T::Describe(info); }) {
    T::Describe(info);  // a type that knows better
  } else if constexpr (requires(T v) { ParseText(std::string_view(), v); }) {
    info.kind = TypeInfo::Custom;
    info.parse = [](void* value, std::string_view text) { return ParseText(text, *static_cast<T*>(value)); };
    info.print = [](const void* value) -> std::string { return PrintText(*static_cast<const T*>(value)); };
  } else if constexpr (requires(const T v) {
                         v.Identity();
                         v.Get();
                       }) {
    using Target = std::remove_pointer_t<decltype(std::declval<const T&>().Get())>;
    info.kind = TypeInfo::Reference;
    info.name = PointedName(TypeName<Target>());
    info.assign = [](void* reference, Object* object) {
      if constexpr (std::is_base_of_v<Object, Target>) {
        Target* target = dynamic_cast<Target*>(object);
        *static_cast<T*>(reference) = T(target);
        return target != nullptr || object == nullptr;
      } else {
        return object == nullptr;
      }
    };
    if constexpr (std::is_base_of_v<Object, Target>)
      info.target = [](const void* reference) -> Object* { return static_cast<const T*>(reference)->Get(); };
  } else if constexpr (std::is_base_of_v<EventBase, T>) {
    info.kind = TypeInfo::Event;
    info.connect = [](void* event, const Object* owner, EventCall* call) {
      static_cast<T*>(event)->Add(owner,
                                  [call = std::shared_ptr<EventCall>(call)](auto&&...) { call->Run(); });
    };
  } else if constexpr (requires { typename T::mapped_type; }) {
    using Key = std::remove_const_t<typename T::key_type>;
    info.kind = TypeInfo::Map;
    info.element = &InfoOf<typename T::mapped_type>;
    info.clear = [](void* map) { static_cast<T*>(map)->clear(); };
    info.add = [](void* map, std::string_view key) -> void* {
      return &(*static_cast<T*>(map))[MapKey<Key>(key)];
    };
    info.remove = [](void* map, std::string_view key) { static_cast<T*>(map)->erase(MapKey<Key>(key)); };
    info.each = [](const void* map, void* context, TypeInfo::Visit visit) {
      for (const auto& [key, value] : *static_cast<const T*>(map))
        if constexpr (std::is_same_v<Key, std::string>)
          visit(context, key, &value);
        else if constexpr (std::is_enum_v<Key> && requires { EnumText(Key()); })
          visit(context, NameOf(key), &value);
        else
          visit(context, std::to_string(static_cast<long long>(key)), &value);
    };
  } else if constexpr (requires(T v) {
                         v.emplace_back();
                         v.clear();
                       }) {
    static_assert(!std::is_same_v<T, std::vector<bool>>, "a list of truth values needs std::deque<bool>");
    info.kind = TypeInfo::List;
    info.element = &InfoOf<typename T::value_type>;
    info.clear = [](void* list) { static_cast<T*>(list)->clear(); };
    info.add = [](void* list, std::string_view) -> void* { return &static_cast<T*>(list)->emplace_back(); };
    info.each = [](const void* list, void* context, TypeInfo::Visit visit) {
      for (const auto& value : *static_cast<const T*>(list)) visit(context, {}, &value);
    };
  } else if constexpr (requires(T v) {
                         v.reset();
                         requires !std::is_const_v<std::remove_reference_t<decltype(*v)>>;
                       }) {
    using Target = std::remove_cvref_t<decltype(*std::declval<T&>())>;
    info.kind = TypeInfo::Pointer;
    info.element = &InfoOf<Target>;
    info.clear = [](void* pointer) { static_cast<T*>(pointer)->reset(); };
    info.add = [](void* place, std::string_view) -> void* {
      T& pointer = *static_cast<T*>(place);
      if (!pointer) {
        if constexpr (requires { pointer.emplace(); })
          pointer.emplace();
        else
          pointer.reset(new Target{});
      }
      return &*pointer;
    };
    info.each = [](const void* pointer, void* context, TypeInfo::Visit visit) {
      if (const T& target = *static_cast<const T*>(pointer)) visit(context, {}, &*target);
    };
  } else {
    // A loaded asset can only be looked at: copies share it, nothing stores it.
    static_assert(
        requires { requires std::is_const_v<typename T::element_type>; },
        "this type can't be stored: give it a RECORD or a text form");
  }
  return info;
}

template <class T>
const TypeInfo& InfoOf() {
  if constexpr (requires { T::Info(); }) {
    struct Probe {
      void operator()(const char*, ...) {}
    };
    static_assert(std::is_same_v<decltype(&T::template EachField<Probe>), void (T::*)(Probe&)>,
                  "a record that extends another needs its own RECORD_OF");
    return T::Info();
  } else {
    static const TypeInfo info = Describe<T>();
    return info;
  }
}
