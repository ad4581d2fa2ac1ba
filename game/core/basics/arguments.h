// Arguments: values of any kind that travel with a message or to a panel that opens.
//
//   Arguments(itemId, 3, this)
//   arguments.Get<std::string>(0)                 // the default value when there is none
//   arguments.Get<int>(1, 1)                      // numbers of any width
//   arguments.Get<UIPanel*>(2)                    // under every type that the object has; null once destroyed
//   arguments.Get<std::function<void(bool)>>(3)   // any callable that takes a truth value
//
// A value of another type is an error in the log, and the default is answered.
#pragma once
#include <any>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/ref.h"

// Values are brought to a few common kinds when stored, and Get converts back from those: texts to
// std::string, objects to Ref<Object>, whole numbers to int64, fractions to double, callables to
// Callable. Stored and Get have to agree on these kinds, so a change to one needs the other.
class Arguments {
 public:
  Arguments() = default;
  // Arguments among the values are ruled out, so that copying one takes the copy constructor
  // instead of packing it into a new one.
  template <class... Values>
    requires(sizeof...(Values) > 0 && !(std::is_same_v<std::remove_cvref_t<Values>, Arguments> || ...))
  explicit Arguments(Values&&... values) {
    values_.reserve(sizeof...(Values));
    (values_.push_back(Stored(std::forward<Values>(values))), ...);
  }

  int Count() const { return static_cast<int>(values_.size()); }

  template <class T>
  T Get(int index, T otherwise = {}) const {
    // A missing argument and a stored null answer the default silently; only a value of an unfit
    // type is logged.
    if (index < 0 || index >= Count() || !values_[index].has_value()) return otherwise;
    const std::any& value = values_[index];
    if (const T* same = std::any_cast<T>(&value)) return *same;
    if constexpr (std::is_arithmetic_v<T>) {
      const auto* whole = std::any_cast<std::int64_t>(&value);
      // The number has to survive the way there and back. 300 asked for as an 8-bit unsigned
      // number becomes 44, which isn't 300, so it is reported as unfit.
      if (whole && static_cast<std::int64_t>(static_cast<T>(*whole)) == *whole) return static_cast<T>(*whole);
      const auto* real = std::any_cast<double>(&value);
      // A fraction is never cut to a whole number: asking for an int where 2.0 is stored is an
      // error.
      if (real && std::is_floating_point_v<T>) return static_cast<T>(*real);
    } else if constexpr (std::is_pointer_v<T>) {
      using Target = std::remove_pointer_t<T>;
      // An object that isn't a Target gives the default without a log entry, since this returns
      // before the report.
      if (const auto* object = std::any_cast<Ref<Object>>(&value))
        return Found<T, Target>(*object, otherwise);
      // Lets a const pointer be asked for where a changeable one was stored.
      if (const auto* changeable = std::any_cast<std::remove_const_t<Target>*>(&value)) return *changeable;
    } else if constexpr (requires { typename SignatureOf<T>::Kept; }) {
      using Signature = SignatureOf<T>;
      // Found by the plain parameter types. A callable taking const std::string& and returning
      // bool also answers a request for std::function<void(std::string)>.
      if (const auto* call = std::any_cast<typename Signature::Kept>(&value)) {
        if constexpr (std::is_void_v<typename Signature::Result>) return call->withoutResult;
        // Who wants a result has to name its exact type; int isn't accepted for bool.
        if (const auto* exact = std::any_cast<typename Signature::Exact>(&call->exact)) return *exact;
      }
    } else if constexpr (requires { otherwise.Identity(); }) {  // a Ref
      using Target = std::remove_pointer_t<decltype(otherwise.Get())>;
      if (const auto* object = std::any_cast<Ref<Object>>(&value))
        return Found<T, Target>(*object, otherwise);
    }
    ReportUnfit(index, value.type(), typeid(T));
    return otherwise;
  }

 private:
  // A callable by what it takes: who asks for it needn't repeat its references, nor want its result.
  template <class... Values>
  struct Callable {
    std::any exact;
    std::function<void(Values...)> withoutResult;
  };
  // Empty for types that aren't callables; Get tells them by the missing Kept.
  template <class T>
  struct SignatureOf {};
  template <class R, class... Values>
  struct SignatureOf<std::function<R(Values...)>> {
    using Result = R;
    using Kept = Callable<std::decay_t<Values>...>;
    using Exact = std::function<R(std::decay_t<Values>...)>;
  };
  // Reads the signature from a lambda's call operator; the const form below serves lambdas that
  // aren't mutable.
  template <class R, class T, class... Values>
  struct SignatureOf<R (T::*)(Values...)> : SignatureOf<std::function<R(Values...)>> {};
  template <class R, class T, class... Values>
  struct SignatureOf<R (T::*)(Values...) const> : SignatureOf<std::function<R(Values...)>> {};

  // Casts at run time, so a panel can be asked for by its own class or by a base of it.
  template <class T, class Target>
  static T Found(const Ref<Object>& object, const T& otherwise) {
    if constexpr (std::is_polymorphic_v<Target>)
      if (auto* found = dynamic_cast<Target*>(object.Get())) return found;
    return otherwise;
  }
  static void ReportUnfit(int index, const std::type_info& given, const std::type_info& wanted);

  template <class T>
  static std::any Stored(T&& value) {
    using Plain = std::decay_t<T>;
    // The order of the cases matters: what converts to a text or to an object reference is taken
    // as such before the later cases are tried. Texts are copied, so the message doesn't depend on
    // the caller's buffer.
    if constexpr (std::is_same_v<Plain, std::nullptr_t>)
      return {};
    else if constexpr (std::is_convertible_v<Plain, std::string_view>)
      return std::string(std::string_view(value));
    else if constexpr (std::is_convertible_v<Plain, Ref<Object>>)
      return Ref<Object>(value);
    else if constexpr (std::is_integral_v<Plain>)
      return static_cast<std::int64_t>(value);
    else if constexpr (std::is_floating_point_v<Plain>)
      return static_cast<double>(value);
    else if constexpr (requires { &Plain::operator(); })
      return StoredCall(std::forward<T>(value));
    else
      return std::forward<T>(value);
  }
  template <class T>
  static std::any StoredCall(T&& callable) {
    using Plain = std::decay_t<T>;
    using Signature = SignatureOf<decltype(&Plain::operator())>;
    // An empty std::function is stored as no value, so Get answers its default and not something
    // that throws when called.
    if constexpr (requires { callable == nullptr; })
      if (callable == nullptr) return {};
    // Both forms hold their own copy of the callable, so what it captured by value isn't shared
    // between them.
    const typename Signature::Exact exact(std::forward<T>(callable));
    return typename Signature::Kept{exact, exact};
  }

  std::vector<std::any> values_;
};
