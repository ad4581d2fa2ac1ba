// ScrollPageElement: one page of a carousel, drawn from its data.
#pragma once
#include "engine/scene/component.h"

template <class T>
class ScrollPageElement : public Component {
 public:
  virtual void Init(T data) { _data = std::move(data); }
  virtual void Dispose() {}
  virtual void FreshElement() = 0;
  const T& Data() const { return _data; }

 protected:
  T _data{};
};
