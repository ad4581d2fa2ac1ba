/*
 * Drives the asset store through a game folder on disk and a small web server. A test ships or
 * uploads notes, writes the catalogues and opens the store, in this order, and then asks for
 * assets by key. What ships is ready at once, while downloads need frames, which Ended and Finish
 * run. Opening the store again stands for a restart: the folder stays, so with the server closed
 * it shows what was kept. Bundles and checksums are also tested by themselves at the end.
 */
#include "engine/assets/asset_store.h"

#include "engine/assets/asset_reference.h"
#include "tests/engine/assets/asset_test.h"

// Has three outcomes for the tests: an exception, whose text becomes the operation's error, a null
// note for an empty file, or the note itself.
static std::shared_ptr<const Note> LoadNote(const AssetFile& file) {
  Note note;
  std::string error;
  if (!Files::Read(file.path, note.text, &error)) throw std::runtime_error(error);
  if (note.text == "damaged") throw std::runtime_error("the note is damaged");
  return note.text.empty() ? nullptr : std::make_shared<Note>(note);
}
ASSET_KIND(Note, LoadNote)

namespace {

class AssetStoreTest : public testing::Test, protected AssetFiles {
 protected:
  // Answers "none" where there is no content, so a failed or released operation can be compared
  // like any other.
  static std::string TextOf(const AssetOperation& operation) {
    const auto note = operation.Content<Note>();
    return note ? note->text : "none";
  }
  // A failed operation comes back like a successful one, so its status and error can be checked.
  // Only one that takes too long throws.
  static AssetOperation Ended(const AssetOperation& operation) {
    Finish(operation.Task());
    return operation;
  }
};

TEST_F(AssetStoreTest, SharesAndCountsLoadsOfWhatShips) {
  Ship("hello", "Hello");
  WriteCatalogues();
  OpenStore();
  // The id and the guid are two keys of one asset, so both calls must give the same operation.
  const AssetOperation first = AssetStore::Load<Note>("hello"), second = AssetStore::Load<Note>("guid-hello");
  EXPECT_EQ(first.Status(), AssetOperationStatus::Succeeded);  // at once
  EXPECT_EQ(first, second);
  EXPECT_EQ(AssetStore::DownloadSize("hello"), 0);
  EXPECT_EQ(AssetStore::Download({"hello"}).Status(), AssetOperationStatus::Succeeded);
  const std::shared_ptr<const Note> note = first.Content<Note>();
  // Two loads need two releases: after the first the operation still holds, after the second it is
  // gone, and the third must do no harm.
  AssetStore::Release(first);
  EXPECT_TRUE(second.IsValid());
  AssetStore::Release(second);
  AssetStore::Release(second);
  EXPECT_FALSE(first.IsValid());
  EXPECT_EQ(TextOf(first), "none");
  EXPECT_EQ(note->text, "Hello");  // whoever uses it keeps it
  // A load after the last release starts a new operation, which the old handle must not equal.
  EXPECT_FALSE(AssetStore::Load<Note>("hello") == first);
  AssetReference<Note> reference("guid-hello");
  EXPECT_FALSE(reference.Asset());
  reference.LoadAsset();
  EXPECT_EQ(reference.Asset()->text, "Hello");
  EXPECT_THROW(AssetStore::Load<Note>("nothing"), InvalidAssetKey);
}

TEST_F(AssetStoreTest, KeepsDownloadsAcrossRestarts) {
  const std::string bundle = Upload("letters", {{"a", "Alpha"}, {"b", "Beta"}});
  WriteCatalogues();
  OpenStore();
  const std::int64_t size = remote.bundles[0].size;
  EXPECT_EQ(AssetStore::DownloadSize("a"), size);
  // Both are asked for before a frame runs, so the load finds the transfer still on its way and
  // must join it.
  const AssetOperation download = AssetStore::Download({"a", "b"}), load = AssetStore::Load<Note>("b");
  EXPECT_EQ(TextOf(Ended(load)), "Beta");
  EXPECT_EQ(Ended(download).DownloadedBytes(), size);
  EXPECT_EQ(server.Requests(bundle), 1);  // assets of one bundle share its transfer
  // With the server gone, whatever succeeds from here on comes from the disk.
  server.Close();
  OpenStore();
  EXPECT_EQ(AssetStore::DownloadSize("label"), 0);
  EXPECT_EQ(AssetStore::Download({"a"}).Status(), AssetOperationStatus::Succeeded);
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("a")), "Alpha");
}

TEST_F(AssetStoreTest, DeletesOldDownloadsOnly) {
  // A name, a dash and a checksum mark a bundle of a catalogue that no longer lists it.
  // "shoes-and-hats" and "catalogue-raisonne" have the dash but no checksum, so they must stay.
  const std::string downloads = folder + "/player/assets/", old = "shoes-" + Checksum("old");
  for (const std::string& name :
       {old + "/a.txt", old + ".download", std::string("shoes-and-hats/a.txt"),
        std::string("catalogue-raisonne.json"), "catalogue-" + Checksum("old") + ".json"})
    Files::Write(downloads + name, "text");
  WriteCatalogues();
  OpenStore();
  EXPECT_EQ(Files::List(downloads), std::vector<std::string>{"catalogue-raisonne.json"});
  // The list above holds files but no folders, so folders are looked up by name.
  EXPECT_FALSE(Files::Exists(downloads + old));
  EXPECT_TRUE(Files::Exists(downloads + "shoes-and-hats/a.txt"));
}

TEST_F(AssetStoreTest, UsesNoBundleThatArrivedWrong) {
  const std::string path = Upload("letters", {{"a", "Alpha"}});
  WriteCatalogues();
  OpenStore();
  const std::string good = PackBundle({{"notes/a.txt", "Alpha"}});
  std::string changed = good;
  // The size stays right, so the checksum alone can tell that something is wrong.
  changed.back() = 'A';
  // Each answer must fail for its own reason. The login page, for example, arrives with status 200
  // but has 6 + 12 + 7 = 25 bytes.
  const struct {
    TestAnswer answer;
    std::string_view reason;
  } cases[] = {{{"<html>Sorry</html>", 404}, "ProtocolError : 404\n"},
               {{"<html>Log in first</html>"}, "25 bytes came instead of"},
               {{good.substr(0, 20), 200, good.size() - 20}, "DataProcessingError : "},
               {{good.substr(0, 20)}, "20 bytes came instead of"},
               {{changed}, "its checksum is wrong"},
               {{good + good}, "DataProcessingError : "}};
  for (const auto& [answer, reason] : cases) {
    server.Set(path, answer);
    const AssetOperation load = Ended(AssetStore::Load<Note>("a"));
    EXPECT_EQ(load.Status(), AssetOperationStatus::Failed);
    EXPECT_TRUE(load.Error().contains(reason)) << load.Error();
    // What arrived wrong must not count as downloaded.
    EXPECT_GT(AssetStore::DownloadSize("a"), 0);
  }
  server.Close();
  EXPECT_TRUE(Ended(AssetStore::Download({"a"})).Error().contains("WebRequest result : ConnectionError : "));
  server.Open();
  server.Set(path, {good});
  EXPECT_EQ(TextOf(Ended(AssetStore::Load<Note>("a"))), "Alpha");  // a request after a failure tries anew
}

TEST_F(AssetStoreTest, WhatComesInVainAgainAndAgainRestsAsLongAsItIsLarge) {
  std::string noise;  // which can't be packed
  // The multiplication wraps around at 32 bits, and the top byte of each number is kept: the first
  // is 1015568748, whose top byte is 60. The start is fixed, so every run gets the same noise.
  for (unsigned i = 0, number = 1; i < 400'000; ++i)
    noise += char((number = number * 1664525 + 1013904223) >> 24);
  const std::string path = Upload("letters", {{"a", noise}});
  WriteCatalogues();
  OpenStore();
  const std::string page = "<html>Log in first</html>", good = PackBundle({{"notes/a.txt", noise}});
  std::string changed = good;
  changed.back() ^= 1;
  server.Set(path, {page});
  // Answers the count of requests since the start, not those of this call, so the checks below
  // compare it with an earlier count.
  const auto ask = [&](int times) {
    for (int i = 0; i < times; ++i) Ended(AssetStore::Download({"a"}));
    return server.Requests(path);
  };
  // Of twenty tries in a row four reach the server; the others fail without a request.
  EXPECT_EQ(ask(20), 4);
  double rest = 5;
  for (const auto& [answer, restAfterIt] :
       {std::pair(page, 5), std::pair(changed, 101), std::pair(good, 0)}) {
    // Stops 2 seconds before the rest should end, asks in vain, and lets the 2 seconds pass. Then
    // one of three tries must reach the server. The passes wait 3 + 2, 3 + 2 and 99 + 2 seconds;
    // after the last the bundle is there and needs no more requests.
    RunFrame(rest - 2);
    const int before = ask(3);
    RunFrame(2);
    server.Set(path, {answer});
    EXPECT_EQ(ask(3), before + 1) << restAfterIt;
    rest = restAfterIt;
  }
  // Compared outside the macro, so a failure doesn't print 400,000 bytes.
  EXPECT_TRUE(TextOf(Ended(AssetStore::Load<Note>("a"))) == noise);
}

TEST_F(AssetStoreTest, LeavesRoomOnTheDisk) {
  Upload("library", {{"a", "Alpha"}});
  // 2 to the power of 60 bytes, more than a disk holds. It must be set before the catalogues are
  // written, as the store learns the size from them.
  remote.bundles[0].size = std::int64_t{1} << 60;
  WriteCatalogues();
  OpenStore();
  const AssetOperation download = Ended(AssetStore::Download({"a"}));
  EXPECT_EQ(download.Status(), AssetOperationStatus::Failed);
  EXPECT_TRUE(download.Error().contains("the disk is full")) << download.Error();
}

TEST_F(AssetStoreTest, ADamagedAssetFailsAloneAndIsTriedAnew) {
  Ship("bad", "damaged");
  Ship("empty", "");
  Ship("good", "Good");
  WriteCatalogues();
  OpenStore();
  const AssetOperation failed = AssetStore::Load<Note>("bad");
  EXPECT_EQ(failed.Error(), "the note is damaged");
  EXPECT_EQ(AssetStore::Load<Note>("empty").Status(), AssetOperationStatus::Succeeded);
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("good")), "Good");
  // The failed operation was not released, yet the next load must read the file again instead of
  // sharing the failure.
  Files::Write(folder + "/game/notes/bad.txt", "mended");
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("bad")), "mended");
}

TEST_F(AssetStoreTest, ABundleThatLostAFileComesOnceMore) {
  const std::string path = Upload("letters", {{"a", "Alpha"}, {"b", "Beta"}});
  WriteCatalogues();
  OpenStore();
  EXPECT_EQ(TextOf(Ended(AssetStore::Load<Note>("a"))), "Alpha");
  const std::string files = folder + "/player/assets/" + remote.bundles[0].FileName() + "/notes/";
  // The bundle's folder remains, so the store has to notice that a single file is missing.
  Files::Delete(files + "b.txt");
  EXPECT_EQ(TextOf(Ended(AssetStore::Load<Note>("b"))), "Beta");
  EXPECT_EQ(server.Requests(path), 2);
  Files::Delete(files + "b.txt");
  server.Close();
  OpenStore();
  EXPECT_EQ(Ended(AssetStore::Load<Note>("b")).Status(), AssetOperationStatus::Failed);
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("a")), "Alpha");  // what is whole in it still serves
}

TEST_F(AssetStoreTest, WithoutAPlaceForDownloadsAllLiesWithWhatShips) {
  Upload("letters", {{"a", "Alpha"}});
  WriteCatalogues();
  // The bundle says "Alpha" and the game's folder "Built", so the text shows which of them was
  // read.
  Files::Write(folder + "/game/notes/a.txt", "Built");
  AssetStore::SetRemotePlace("");
  AssetStore::Initialize();
  EXPECT_EQ(AssetStore::DownloadSize("a"), 0);
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("a")), "Built");
}

TEST_F(AssetStoreTest, LocatesByMergingWhatKeysFind) {
  // The -1 says that an asset lies in no bundle. The files needn't exist, since Locate doesn't
  // load them.
  shipped.assets = {{{"a", "red", "big"}, "Note", "a", -1},
                    {{"b", "red"}, "Note", "b", -1},
                    {{"c", "big"}, "Other", "c", -1}};
  WriteCatalogues();
  OpenStore();
  using Keys = std::vector<std::string>;
  const AssetKind& notes = AssetKindOf<Note>();
  EXPECT_EQ(AssetStore::Locate({"none", "b", "a"}, AssetMerge::UseFirst, notes), Keys{"b"});
  // "b" comes first, "red" adds a, and "big" finds a again and c, which is of another kind and
  // drops out.
  EXPECT_EQ(AssetStore::Locate({"b", "red", "big"}, AssetMerge::Union, notes), (Keys{"b", "a"}));
  EXPECT_EQ(AssetStore::Locate({"red", "big"}, AssetMerge::Intersection, notes), Keys{"a"});
}

TEST_F(AssetStoreTest, RenewsTheCatalogueOfDownloads) {
  Ship("hello", "Hello");
  Upload("letters", {{"a", "Alpha"}});
  WriteCatalogues();
  OpenStore();
  EXPECT_TRUE(Finish(AssetStore::CheckForCatalogueUpdates()).empty());

  Upload("more", {{"b", "Beta"}});
  // The checksum fits this text, so the update must fail on the content itself.
  Announce("<html>");
  Finish(AssetStore::CheckForCatalogueUpdates());
  EXPECT_ANY_THROW(Finish(AssetStore::UpdateCatalogues({"remote_assets"})));
  Announce(WriteJson(AssetCatalogue()));  // would delete all that was downloaded
  Finish(AssetStore::CheckForCatalogueUpdates());
  EXPECT_ANY_THROW(Finish(AssetStore::UpdateCatalogues({"remote_assets"})));
  server.Set("/remote_assets.checksum", {"<html>no checksum</html>"});
  EXPECT_ANY_THROW(Finish(AssetStore::CheckForCatalogueUpdates()));
  // After all these refusals the old catalogue must still be in use: it knows a but not b.
  EXPECT_THROW(AssetStore::DownloadSize("b"), InvalidAssetKey);
  EXPECT_GT(AssetStore::DownloadSize("a"), 0);

  Announce(WriteJson(remote));
  Finish(AssetStore::UpdateCatalogues(Finish(AssetStore::CheckForCatalogueUpdates())));
  EXPECT_EQ(TextOf(Ended(AssetStore::Load<Note>("b"))), "Beta");
  server.Close();
  // The catalogue in the game's folder doesn't list b, so the renewed one must have been kept with
  // the downloads.
  OpenStore();
  EXPECT_ANY_THROW(Finish(AssetStore::CheckForCatalogueUpdates()));  // ends by itself
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("b")), "Beta");
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("hello")), "Hello");
}

TEST_F(AssetStoreTest, ADamagedCatalogueOfDownloadsLeavesWhatShips) {
  Ship("hello", "Hello");
  WriteCatalogues();
  // Written after WriteCatalogues, so it replaces the good file, while the list of what ships
  // stays whole.
  Files::Write(folder + "/game/asset_system/remote_assets.json",
               R"({"bundles":[{"name":"../up","size":1,"checksum":"0"}]})");
  OpenStore();
  EXPECT_EQ(TextOf(AssetStore::Load<Note>("hello")), "Hello");
}

TEST(Bundle, WritesNothingOutsideItsFolder) {
  const std::string folder = testing::TempDir() + "bundle-" + std::to_string(getpid());
  std::string error;
  // The length is given because the text begins with a zero byte, at which a plain C string would
  // end.
  const std::string good = PackBundle({{"a/b.txt", "one"}, {"c", std::string("\0two", 4)}});
  for (const std::string& bad :
       {PackBundle({{"good", ""}, {"../up", "x"}}), PackBundle({{"/etc/x", "x"}}),
        PackBundle({{"a/../../x", "x"}}), good.substr(0, good.size() - 1), std::string("x")})
    EXPECT_FALSE(UnpackBundle(bad, folder, error));
  // The first bad bundle begins with a harmless file, so the names must be checked before anything
  // is written.
  EXPECT_FALSE(Files::Exists(folder));
  ASSERT_TRUE(UnpackBundle(good, folder, error)) << error;
  std::string text;
  EXPECT_TRUE(Files::Read(folder + "/c", text));
  EXPECT_EQ(text.size(), 4u);
  Files::DeleteFolder(folder);
}

TEST(Checksum, IsHalfOfTheStandardOne) {
  EXPECT_EQ(Checksum(""), "e3b0c44298fc1c149afbf4c8996fb924");
  EXPECT_EQ(Checksum("abc"), "ba7816bf8f01cfea414140de5dae2223");
  // These 56 letters and the 9 bytes that SHA-256 appends at least make 65, one more than a block,
  // so a second block is needed.
  EXPECT_EQ(Checksum("abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq"),
            "248d6a61d20638b8e5c026930c3e6039");
  // A million letters fill exactly 15625 blocks of 64, so the padding gets a block of its own.
  EXPECT_EQ(Checksum(std::string(1000000, 'a')), "cdc76e5c9914fb9281a1c7e284d73e67");
}

}  // namespace
