// CurrencyEventModule: the control of an event with a currency of its own. It begins a run (currency_event.h) when the calendar
// says so, ends it, and puts the rest of its currency aside. currency_event_doors.h leads to it from everywhere else.
//
//   class MazeModule : public SavedCurrencyEvent<&StorageData::mazeSaveData> { ... };
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "game/common/store_sales.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/feature_open_config.h"
#include "game/events/activity_manager.h"
#include "game/events/currency_event.h"
#include "game/events/event_control.h"
#include "game/events/maze_earlier.h"
#include "game/services/external/events_toggle.h"

// How an event is called elsewhere. What is empty it doesn't have.
struct CurrencyEventForm {
  GameEventType type;
  FeatureID feature;
  ToggleFeature toggle;
  // "Maze": its popups are ui/Maze_PreviewPopup and so on, their texts txt_Maze_Shop_Title, its buttons at home Maze and
  // MazeShop.
  std::string_view name;
  std::string_view board;                      // the panel of its board: "ui/MazeInfoPop"
  std::string_view currency;                   // its id
  std::string_view packs;                      // the shop's group that sells it
  std::string_view exchangeRate;               // key of the general table: what one is worth in coins
  std::string_view title;                      // text key; else each run is called like its collection
  std::string_view currencyTitle, bannerText;  // text keys
  std::string_view bannerButton;               // text key
  AcNotificationType banner;                   // she has enough for something
  std::string_view shopButtonName;             // where it isn't called MazeShop
  bool showsHerself = false;                   // her face tells how far she is, not its currency
  StoreSaleType sale;                          // gems bring some of its currency while it runs
  bool hasRowForDate = false;  // a row belongs to one run of the calendar; else she meets them in turn
  struct {                     // how analytics call it, its buttons and popups
    std::string_view name;
    std::string_view video;  // where its videos are called otherwise
    std::string_view preview, progress, button, shopButton, shop, exchange;
    std::string_view endRewards;     // what she forgot to collect; empty: the event's own name
    std::string_view exchangeVideo;  // that pays for what is left; empty: `name`
    bool isExchangeNamed = false;    // special_currency_exchange_popup.h: isNamedButton
    bool isTicketNamed = false;      // and isNamedTicket
    bool tellsVisits = false;        // to the shop, whether she buys or not
  } reports;

  std::string NameOfShopButton() const {
    return shopButtonName.empty() ? std::string(name) + "Shop" : std::string(shopButtonName);
  }
};

class CurrencyEventModule : public FrameworkModule, public IEventControl, public IMazeEarlier {
 public:
  explicit CurrencyEventModule(const CurrencyEventForm& form) : form_(form) {}
  const CurrencyEventForm& Form() const { return form_; }

  void InitModule() override {}
  void LaterInit() override;  // its currency is followed, and something of it stands in her room

  CurrencyEvent* CurEvent() const { return event_.get(); }  // null: none is announced or runs
  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;
  std::vector<EventCollection> GetCollectionList() const override;
  int LastIndex() const override;

  bool IsRealActive() const;       // it runs, and something is left to win
  bool IsShopActive() const;       // and she needs more of its currency
  bool IsOfferPackEnable() const;  // and may buy it
  bool IsOwnPiece(std::string_view id) const;
  virtual bool IsCurrencyPaid() const { return IsShopActive(); }  // wins and videos bring it

  std::optional<MazeEarlierData> CheckCreateForMazeEarlier() override;

  void SetBoardOpen(bool isOpen);  // until it closes, nothing begins or ends
  bool IsBoardOpen() const { return isBoardOpen_; }
  void OpenEventLayer();  // its board, or why that has to wait

  // ---- the same for all its runs, unless it says otherwise
  virtual std::string_view Currency() const { return form_.currency; }
  virtual std::string_view CurrencyOf(const CurrencyRun&) const { return Currency(); }  // of an ended one
  virtual std::string_view Packs() const { return form_.packs; }
  virtual std::string PathOf(std::string_view panel) const;  // "PreviewPopup"
  virtual std::string BoardPath() const { return std::string(form_.board); }
  virtual std::string TextOf(std::string_view use) const;  // "Shop_Title"
  virtual int Kind() const { return 0; }  // where it comes in two: which icons its buttons have
  virtual StoreSaleType Sale() const { return form_.sale; }

  virtual void ResetForDebugging(int lastIndex) = 0;  // as if she had never seen it, or all up to that row

  // ---- runs in the saved game
  const CurrencyRun* FindRun(const std::string& key) const;
  virtual CurrencyRun& EditRun(const std::string& key) = 0;  // makes it, if need be
  DateTime StartOf(const CurrencyRun& run) const;  // the smallest date when the calendar has lost it
  virtual DateTime EndOf(const CurrencyRun& run) const;
  std::string ScheduleId() const;                       // of the run that is on; empty: none is
  void UpdateExchangedData();                           // puts aside what is left of ended runs
  EventScene SceneAtEnd(const std::string& key) const;  // of an ended one
  std::optional<std::string> WaitingExchange();  // the first run whose rest she hasn't been asked about

 protected:
  virtual std::vector<std::pair<std::string, const CurrencyRun*>> Runs() const = 0;
  virtual int ReadLastIndex() const = 0;
  virtual void SaveLastIndex(int index) = 0;
  virtual int TakeOldRest() { return 0; }  // of the latest run, as an older game saved it

  // ---- what each event answers
  virtual const CurrencyEventConfig* FindRow(int index) const = 0;
  // Its board can be played; else the log says why.
  virtual bool IsSound(const CurrencyEventConfig& row) const = 0;
  virtual std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) = 0;
  virtual bool IsEnable() const;  // she may have it
  virtual bool MayBegin(const ScheduledRun& run) const;
  // A run that she never opened leaves its row to the next.
  virtual int NextIndex(const ScheduledRun& run) const;
  virtual void OnBegin(CurrencyRun&) {}          // a new run is saved
  virtual void OnCurrencyChanged(int) {}         // by this amount, while it runs
  virtual int LeftOf(const CurrencyRun&) const;  // what an ended run has left of its currency

  const CurrencyRun* LatestRun() const;

  void DropEvent() { event_ = nullptr; }

 private:
  void AdoptOldRuns();
  bool HasMet(int index) const;
  bool EndEvent();
  void TellOfGoals(int gained);
  std::optional<std::string> FindOrBeginRun();
  EventRuns Begun() const;
  std::string KeyOf(const ScheduledRun& run) const;
  const CurrencyEventConfig* NextRow(const ScheduledRun& run) const;  // null: it has nothing to show

  const CurrencyEventForm& form_;
  std::unique_ptr<CurrencyEvent> event_;
  bool isBoardOpen_ = false;
};

// With its runs in its own record of the player's document, which has the fields Dict and lastIndex:
// &StorageData::mazeSaveData, or for new ones FeatureRecord<RainSaveData>{}.
template <auto record, class Control = CurrencyEventModule>
class SavedCurrencyEvent : public Control {
 public:
  using Control::Control;
  static const auto& Read() { return RecordIn(GameEntry::GetModule<StorageManager>().StorageData(), record); }
  static auto& Edit() { return RecordIn(GameEntry::GetModule<StorageManager>().Edit(), record); }
  CurrencyRun& EditRun(const std::string& key) override { return Edit().Dict[key]; }
  void ResetForDebugging(int lastIndex) override {
    this->DropEvent();
    Edit() = {};
    Edit().lastIndex = lastIndex;
  }

 protected:
  std::vector<std::pair<std::string, const CurrencyRun*>> Runs() const override {
    std::vector<std::pair<std::string, const CurrencyRun*>> runs;
    for (const auto& [key, run] : Read().Dict) runs.push_back({key, &run});
    return runs;
  }
  int ReadLastIndex() const override { return Read().lastIndex; }
  void SaveLastIndex(int index) override { Edit().lastIndex = index; }
  int TakeOldRest() override {
    if constexpr (requires { Read().exchangeData; })
      if (Read().exchangeData) return std::exchange(Edit().exchangeData, {})->count;
    return 0;
  }
};
