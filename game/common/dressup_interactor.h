// DressupInteractor: a mode with rules of its own while somebody is dressed, such as a round against the clock.
//
//   struct Round : DressupInteractor { ... };
//   Dressup::Open({.role = client, .interactor = round});
//   Dressup::EndNow();   // the time is up: she is judged in what she wears and owns
#pragma once
#include <string>

class DressupInteractor {
 public:
  virtual ~DressupInteractor() = default;
  virtual bool HidesPreview() const { return false; }
  // Key of the text that says why; empty: all can be bought. What is hers only gets another star.
  virtual std::string RefusesToSell(bool /*isOwned*/) const { return {}; }
  virtual void OnShowed() {}
  virtual void OnShowEnded() {}                    // the screen has come to rest
  virtual bool OnWillExit() { return false; }      // true: it leads her away itself
  virtual void OnFinished(bool /*isComplete*/) {}  // submitted, with or without all that was asked for
};
