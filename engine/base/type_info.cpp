/*
 * Keeps a table of types under dotted names, answers questions about their names, bases and
 * fields, and turns vectors, rectangles, rotations and colours into text and back. RegisterType
 * stores a function beside each name, and Find and Registered call it only when the TypeInfo is
 * wanted. CheckForUnlistedFields compares a type's list of fields with its layout in memory.
 */
#include "engine/base/type_info.h"

#include <stdexcept>

#include "engine/base/math.h"
#include "engine/base/named_color.h"
#include "engine/base/text.h"

struct RegisteredType {
  std::string name;
  const TypeInfo& (*info)();
};

// A static inside the function is built on first use, so types can register while other statics
// are still being initialised, in whatever order.
static std::vector<RegisteredType>& AllTypes() {
  static std::vector<RegisteredType> types;
  return types;
}

bool RegisterType(std::string_view typeName, const TypeInfo& (*info)()) {
  AllTypes().push_back({PointedName(typeName), info});
  return true;
}

// An exact name wins at once. Otherwise the name may be the end of a longer one: Shape finds
// Game.Shape, but gives null when Other.Shape is registered too.
const TypeInfo* TypeInfo::Find(std::string_view name) {
  const RegisteredType* found = nullptr;
  int matches = 0;
  for (const RegisteredType& type : AllTypes()) {
    if (type.name == name) return &type.info();
    if (!std::string_view(type.name).ends_with(name)) continue;
    // The ending must begin right after a point, so that Box does not find Game.HitBox. Equal
    // names have returned above, so there is always a character before the ending.
    if (type.name[type.name.size() - name.size() - 1] != '.') continue;
    found = &type;
    ++matches;
  }
  return matches == 1 ? &found->info() : nullptr;
}

std::vector<const TypeInfo*> TypeInfo::Registered() {
  std::vector<const TypeInfo*> all;
  for (const RegisteredType& type : AllTypes()) all.push_back(&type.info());
  return all;
}

std::string PointedName(std::string_view typeName) { return Replace(typeName, "::", "."); }

std::string_view TypeInfo::ShortName() const {
  const std::size_t point = name.rfind('.');
  return std::string_view(name).substr(point == name.npos ? 0 : point + 1);
}
std::string_view TypeInfo::Namespace() const {
  const std::size_t point = name.rfind('.');
  return std::string_view(name).substr(0, point == name.npos ? 0 : point);
}

// Compares addresses, so a type must be described by one TypeInfo object only.
bool TypeInfo::Is(const TypeInfo& other) const {
  for (const TypeInfo* type = this; type; type = type->base)
    if (type == &other) return true;
  return false;
}

const TypeInfo::Field* TypeInfo::FindField(std::string_view fieldName, std::size_t guess) const {
  // A right guess saves the search; a wrong one, even beyond the end, does no harm.
  if (guess < fields.size() && fields[guess].name == fieldName) return &fields[guess];
  for (const Field& field : fields)
    if (field.name == fieldName) return &field;
  return nullptr;
}

std::vector<std::string> SplitFieldNames(const char* names) {
  std::vector<std::string> all;
  for (const std::string& name : Split(names, ',')) all.emplace_back(Trim(name));
  return all;
}

// Starts at firstOwn and leaves out the fields before it. Each field's end, rounded up to the
// alignment of the next, must be where the next begins. With four-byte integers listed at 0 and 8,
// the first ends at 4, which is not 8, so it throws.
void CheckForUnlistedFields(const TypeInfo& info, std::size_t firstOwn) {
  std::vector<const TypeInfo::Field*> own;
  for (std::size_t i = firstOwn; i < info.fields.size(); ++i) own.push_back(&info.fields[i]);
  // The fields may be listed in another order than they have in memory.
  std::stable_sort(own.begin(), own.end(), [](auto* a, auto* b) { return a->offset < b->offset; });
  for (std::size_t i = 0; i < own.size(); ++i) {
    const bool last = i + 1 == own.size();
    const std::size_t end = own[i]->offset + own[i]->type().size;
    // The last field is measured against the size of the whole type, which includes the padding at
    // its end.
    const std::size_t next = last ? info.size : own[i + 1]->offset;
    const std::size_t alignment = last ? info.alignment : own[i + 1]->type().alignment;
    if ((end + alignment - 1) / alignment * alignment != next)
      throw std::logic_error(info.name + ": RECORD does not list the field after " + own[i]->name);
  }
}

long long MapKeyNumber(std::string_view key) {
  std::int64_t number;
  if (!ParseInt(key, number)) throw std::invalid_argument("not a whole number: " + std::string(key));
  return number;
}

// Count comes from the list of targets, and the text must have exactly as many parts.
template <std::size_t Count>
static bool ParseNumbers(std::string_view text, float* const (&out)[Count]) {
  const std::vector<std::string> parts = Split(text, ',');
  if (parts.size() != Count) return false;
  // All parts are read before any target is written, so a bad last part does not leave a vector
  // half changed.
  float values[Count];
  for (std::size_t i = 0; i < Count; ++i)
    if (!ParseFloat(parts[i], values[i])) return false;
  for (std::size_t i = 0; i < Count; ++i) *out[i] = values[i];
  return true;
}
bool ParseText(std::string_view text, Vector2& v) { return ParseNumbers(text, {&v.x, &v.y}); }
bool ParseText(std::string_view text, Vector3& v) { return ParseNumbers(text, {&v.x, &v.y, &v.z}); }
bool ParseText(std::string_view text, Vector4& v) { return ParseNumbers(text, {&v.x, &v.y, &v.z, &v.w}); }
bool ParseText(std::string_view text, Rect& r) {
  return ParseNumbers(text, {&r.x, &r.y, &r.width, &r.height});
}
// A rotation is written as three Euler angles, not as its four components.
bool ParseText(std::string_view text, Quaternion& q) {
  Vector3 degrees;
  if (!ParseText(text, degrees)) return false;
  q = Quaternion::Euler(degrees);
  return true;
}

bool ParseText(std::string_view text, Color& out) {
  if (Color::Parse(text, out)) return true;
  // What is not a colour to Color::Parse may be a name, with an alpha after a space if wanted.
  // ParseFloat trims that space.
  const std::size_t space = text.find(' ');
  Color color;
  if (!FindNamedColor(text.substr(0, space), color)) return false;
  if (space != text.npos && !ParseFloat(text.substr(space), color.a)) return false;
  out = color;
  return true;
}

std::string PrintText(const Vector2& v) { return Format("{0}, {1}", v.x, v.y); }
std::string PrintText(const Vector3& v) { return Format("{0}, {1}, {2}", v.x, v.y, v.z); }
std::string PrintText(const Vector4& v) { return Format("{0}, {1}, {2}, {3}", v.x, v.y, v.z, v.w); }
std::string PrintText(const Rect& r) { return Format("{0}, {1}, {2}, {3}", r.x, r.y, r.width, r.height); }
std::string PrintText(const Quaternion& q) { return PrintText(q.EulerAngles()); }
std::string PrintText(const Color& c) {
  // Alpha is added as two hexadecimal digits only below 1. Half a unit is added for rounding: 0.5
  // gives 127.5 + 0.5 = 128, printed as 80.
  return c.a >= 1 ? "#" + c.ToHex() : Format("#{0}{1:x2}", c.ToHex(), static_cast<int>(c.a * 255 + 0.5f));
}
