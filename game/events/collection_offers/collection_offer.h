// CollectionOffer: one of the little shops beside her podium. Each is a timed event with a popup of its own, which comes once after a
// mission; then its button flies to its place at home, and its pieces lead there wherever clothes are shown. All these ways come by one
// line in the .cpp file of its module:
//
//   static const bool hasDoors = CollectionOfferDoors<HairOfferModule>::Register(form);
#pragma once
#include <string>

#include "game/common/home_doors.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/feature_open_config.h"
#include "game/events/event_control.h"
#include "game/events/game_event_manager.h"
#include "game/items/inventory/price.h"

struct CollectionOfferForm {  // how an offer is called elsewhere
  GameEventType type;
  FeatureID feature;
  std::string_view name;   // of its button at home
  std::string_view popup;  // as the home knows it
  std::string_view collectionTitle;
  std::string_view report;     // of a tap on its button
  bool isListedFirst = false;  // its pieces, while she dresses somebody
};

class CollectionOffer : public FrameworkModule, public IEventControl {
 public:
  explicit CollectionOffer(const CollectionOfferForm& form) : form_(form) {}
  const CollectionOfferForm& Form() const { return form_; }
  void InitModule() override {}

  virtual bool IsSelling(std::string_view dressId) const = 0;  // asked for thousands of pieces
  virtual const bool* IsKnown() const = 0;                     // home_doors.h

  // The source tells analytics how she came there: "auto", "HomeIcon_click". They end when all is closed.
  virtual Task<> Open(std::string source) = 0;
  virtual Task<> OpenFor(std::string /*dressId*/, std::string source) { return Open(std::move(source)); }

  // As if she had never seen it, or all up to that run, of which the last one goes on if its time is now.
  virtual void ResetForDebugging(int lastIndex) = 0;

  bool ShowFor(std::string_view dressId);

 protected:
  void PresentAnew() const;  // a new run has begun for her

 private:
  const CollectionOfferForm& form_;
};

template <class Module>
struct CollectionOfferDoors {
  static CollectionOffer& Offer() { return GameEntry::GetModule<Module>(); }
  static bool IsSelling(std::string_view id) { return Offer().IsSelling(id); }

  static bool Register(const CollectionOfferForm& form) {
    Registry<TimedEvent>::Add({form.type, []() -> IEventControl& { return Offer(); }});
    Registry<PieceSale>::Add({&IsSelling});
    return HomeDoors::Register(
        {.name = std::string(form.name),
         .isOn = [] { return Offer().IsActive(); },
         .open = &Open,
         .isKnown = [] { return Offer().BaseEvent() ? Offer().IsKnown() : nullptr; },
         .popup = std::string(form.popup),
         .endTime = [] { return Offer().BaseEvent() ? Offer().BaseEvent()->endTime() : DateTime(); },
         .pieces = {.isActive = &IsSelling,
                    .showPopup = [](std::string_view id) { return Offer().ShowFor(id); },
                    .isListedFirst = form.isListedFirst},
         .report = std::string(form.report)});
  }

 private:
  static Task<PopupShowResult> Open(std::string source) {
    co_await Offer().Open(std::move(source));
    co_return PopupShowResult::Ended;
  }
};
