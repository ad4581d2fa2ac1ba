// A game's folder, a place of downloads on a small web server, and frames that run until something is done.
#pragma once
#include <gtest/gtest.h>

#include <chrono>

#include "engine/assets/asset_catalogue.h"
#include "engine/assets/asset_store.h"
#include "engine/assets/bundle.h"
#include "engine/base/checksum.h"
#include "engine/base/json.h"
#include "engine/device/files.h"
#include "engine/loop/frame.h"
#include "tests/engine/assets/test_server.h"

struct Note {  // a kind of asset
  std::string text;
};

class AssetFiles {
 public:
  // Frames end first, so that nothing left from an earlier test still works in the folder while it
  // is deleted.
  AssetFiles() {
    EndAllFrames();
    Files::DeleteFolder(folder);
    GameFolders() = {folder + "/game", folder + "/player", folder};
  }
  // Runs before the members are destroyed, so the server is still there while the frames end.
  ~AssetFiles() {
    EndAllFrames();
    Files::DeleteFolder(folder);
  }

  // The store sees the note once WriteCatalogues has run, as the entry is just in memory until
  // then.
  void Ship(const std::string& id, const std::string& text) {
    shipped.assets.push_back({{id, "guid-" + id}, "Note", "notes/" + id + ".txt", -1});
    Files::Write(folder + "/game/notes/" + id + ".txt", text);
  }
  // One bundle with these notes. Answers where the server has it.
  std::string Upload(const std::string& name, const std::map<std::string, std::string>& notes) {
    std::vector<BundledFile> files;
    for (const auto& [id, text] : notes) {
      files.push_back({"notes/" + id + ".txt", text});
      // The index is taken before the bundle is added below: the first bundle gets 0, the next 1.
      remote.assets.push_back(
          {{id, "label"}, "Note", files.back().name, static_cast<int>(remote.bundles.size())});
    }
    const std::string bundle = PackBundle(files);
    remote.bundles.push_back({name, static_cast<std::int64_t>(bundle.size()), Checksum(bundle)});
    const std::string path = "/" + remote.bundles.back().FileName() + ".bundle";
    server.Set(path, {bundle});
    return path;
  }
  void WriteCatalogues() {
    Files::Write(folder + "/game/asset_system/shipped_assets.json", WriteJson(shipped));
    Files::Write(folder + "/game/asset_system/remote_assets.json", WriteJson(remote));
    Files::Write(folder + "/game/asset_system/remote_assets.checksum", Checksum(WriteJson(remote)));
    Announce(WriteJson(remote));
  }
  // The line break after the checksum is part of the answer, so the reader has to cope with it.
  void Announce(const std::string& catalogue) {  // as the newest
    server.Set("/remote_assets.json", {catalogue});
    server.Set("/remote_assets.checksum", {Checksum(catalogue) + "\n"});
  }
  // Can be called again within a test as a restart: running work ends, the files stay.
  void OpenStore() {
    EndAllFrames();
    AssetStore::SetRemotePlace(server.Address());
    AssetStore::Initialize();
  }

  // False when it takes longer than anything here should.
  template <class Condition>
  static bool RunUntil(Condition isDone) {
    // The limit is in real time. The game's time runs apart from it: each turn counts as a
    // sixtieth of a second but sleeps about a millisecond, in which other threads can work.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!isDone()) {
      if (std::chrono::steady_clock::now() > end) return false;
      RunFrame(1.0 / 60);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
  }
  // A task that failed throws from Result, which the tests of refused catalogues rely on.
  template <class T>
  static T Finish(const Task<T>& task) {
    if (!RunUntil([&] { return task.IsDone(); })) throw std::runtime_error("it takes too long");
    return task.Result();
  }

  // The process id keeps test runs apart that go on at the same time.
  const std::string folder = testing::TempDir() + "assets-" + std::to_string(getpid());
  AssetCatalogue shipped, remote;
  TestServer server;
};
