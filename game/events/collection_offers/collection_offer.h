// CollectionOffer: one of the little shops beside her podium. Each is a timed event with a popup of its own, which comes once after a
// mission; then its button flies to its place at home, and its pieces lead there wherever clothes are shown. All these ways come by one
// line in the .cpp file of its module:
//
//   static const bool hasDoors = CollectionOfferDoors<HairOfferModule>::Register(form);
#pragma once
#include <string>

#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/feature_open_config.h"
#include "game/events/event_control.h"
#include "game/events/game_event_manager.h"
#include "game/items/inventory/price.h"

struct CollectionOfferForm {  // how an offer is called elsewhere
  GameEventType type;
  FeatureID feature;
  std::string_view name;   // of its button at home, whose template is ui/NAME_MapButton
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
  virtual bool IsButtonSeen() const = 0;                       // it has flown to its place
  virtual void MarkButtonSeen() = 0;

  // The source tells analytics how she came there: "auto", "HomeIcon_click". They end when all is closed.
  virtual Task<> Open(std::string source) = 0;
  virtual Task<> OpenFor(std::string /*dressId*/, std::string source) { return Open(std::move(source)); }

  // As if she had never seen it, or all up to that run, of which the last one goes on if its time is now.
  virtual void ResetForDebugging(int lastIndex) = 0;

  // ---- the ways that lead to it
  Task<PopupShowResult> ShowOnce();
  void Tap();
  bool ShowFor(std::string_view dressId);
  bool IsButtonDue() const;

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
    static const std::string button = Format("ui/{0}_MapButton", form.name);
    Registry<TimedEvent>::Add({form.type, []() -> IEventControl& { return Offer(); }});
    Registry<HomePopup>::Add({form.popup, [] { return Offer().ShowOnce(); }});
    Registry<MapButton>::Add(
        {.name = form.name,
         .path = [] { return button; },
         .isDue = [] { return Offer().IsButtonDue(); },
         .onClick = [] { Offer().Tap(); },
         .endTime = [] { return Offer().BaseEvent() ? Offer().BaseEvent()->endTime() : DateTime(); },
         .isNew = [] { return Offer().BaseEvent() && !Offer().IsButtonSeen(); },
         .markSeen = [] { Offer().MarkButtonSeen(); }});
    Registry<PieceSale>::Add({&IsSelling});
    return Registry<DressShop>::Add({.name = form.name,
                                     .isActive = &IsSelling,
                                     .showPopup = [](std::string_view id) { return Offer().ShowFor(id); },
                                     .isListedFirst = form.isListedFirst});
  }
};
