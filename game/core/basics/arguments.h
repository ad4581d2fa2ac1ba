// Arguments: values of any kind that travel with a message or to a panel that opens.
//
//   Arguments(itemId, 3, this)
//   arguments.Get<std::string>(0)      // the default value when there is none, or one of another type
//   arguments.Get<int>(1, 1)
//   arguments.Get<UIPanel*>(2)         // objects are found under every type they have; null once destroyed
#pragma once
#include <any>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/ref.h"

class Arguments {
 public:
  Arguments() = default;
  template <class... Values>
    requires(sizeof...(Values) > 0 && !(std::is_same_v<std::remove_cvref_t<Values>, Arguments> || ...))
  explicit Arguments(Values&&... values) {
    values_.reserve(sizeof...(Values));
    (values_.push_back(Stored(std::forward<Values>(values))), ...);
  }

  int Count() const { return static_cast<int>(values_.size()); }

  template <class T>
  T Get(int index, T otherwise = {}) const {
    if (index < 0 || index >= Count()) return otherwise;
    if constexpr (std::is_pointer_v<T> && std::is_class_v<std::remove_pointer_t<T>>) {
      const auto* object = std::any_cast<Ref<Object>>(&values_[index]);
      T found = object ? dynamic_cast<T>(object->Get()) : nullptr;
      return found ? found : otherwise;
    } else {
      const T* value = std::any_cast<T>(&values_[index]);
      return value ? *value : otherwise;
    }
  }

 private:
  template <class T>
  static std::any Stored(T&& value) {
    using Plain = std::decay_t<T>;
    if constexpr (std::is_same_v<Plain, std::nullptr_t>)
      return {};
    else if constexpr (std::is_convertible_v<Plain, std::string_view>)
      return std::string(std::string_view(value));
    else if constexpr (std::is_convertible_v<Plain, Ref<Object>>)
      return Ref<Object>(value);
    else
      return std::forward<T>(value);
  }

  std::vector<std::any> values_;
};
