/*
 * Sends requests to a test server and to files on disk and compares how each one ends. AssetFiles
 * supplies the server and the folder, and its Finish carries a request through to its answer.
 */
#include "engine/device/web.h"

#include "tests/engine/assets/asset_test.h"

TEST(Web, EveryRequestEnds) {
  AssetFiles files;
  files.server.Set("/good", {"text"});
  files.server.Set("/cut", {"te", 200, 2});
  files.server.Set("/error", {"<html>", 503});
  files.server.Set("/silent", {.isSilent = true});
  Files::Write(files.folder + "/a file", "text");
  const std::string server = files.server.Address();
  // code is what the server sent, even if the request fails afterwards: 200 for the text that
  // breaks off and for the one of 4 characters where 3 are allowed. Without an answer, and for
  // files, it is 0.
  const struct {
    WebRequest request;
    bool succeeds;
    int code;
    std::string_view error;
  } cases[] = {{{.address = server + "/good"}, true, 200, ""},
               {{.address = server + "/cut"}, false, 200, "ConnectionError : "},
               {{.address = server + "/error"}, false, 503, "ProtocolError : 503"},
               {{.address = server + "/silent", .seconds = 0.2f}, false, 0, "ConnectionError : "},
               {{.address = server + "/good", .longest = 3}, false, 200, "DataProcessingError : "},
               {{.address = "http://127.0.0.1:1/"}, false, 0, "ConnectionError : "},
               {{.address = "gopher://127.0.0.1/"}, false, 0, "DataProcessingError : "},
               {{.address = "file://" + files.folder + "/a file"}, true, 0, ""},
               {{.address = "file://" + files.folder + "/none"}, false, 0, "DataProcessingError : "}};
  for (const auto& [request, succeeds, code, error] : cases) {
    const WebAnswer answer = files.Finish(Web::Get(request));
    EXPECT_EQ(answer.succeeded, succeeds) << request.address;
    EXPECT_EQ(answer.code, code) << request.address;
    EXPECT_TRUE(answer.error.starts_with(error)) << answer.error;
    if (succeeds) EXPECT_EQ(answer.text, "text");
  }
}

TEST(Web, ClosingCancelsWhatIsUnderWay) {
  AssetFiles files;
  files.server.Set("/silent", {.isSilent = true});
  // A silent server gives no answer, so the request is still open when Close comes.
  const Task<WebAnswer> waiting = Web::Get({.address = files.server.Address() + "/silent"});
  Web::Close();
  EXPECT_EQ(waiting.Status(), TaskStatus::Cancelled);
  // Close ends the requests under way; a new one works without opening anything first.
  files.server.Set("/good", {"text"});
  EXPECT_TRUE(files.Finish(Web::Get({.address = files.server.Address() + "/good"})).succeeded);
}
