/*
 * Fetches web addresses with libcurl on one thread of its own, and file addresses through the disk
 * writer. Get stores a task source under a new number on the main thread and hands the request to
 * the worker, which runs it beside the others and turns the result into an answer. That answer is
 * posted back to the main thread, where Finish looks up the number and completes the task. The
 * list of waiting requests has no lock and belongs to the main thread; what passes to the worker
 * goes through a list under a mutex. Close stops the worker first and then drops the sources.
 */
#include "engine/device/web.h"

#include <curl/curl.h>

#include <cstdio>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/task_loop.h"
#include "engine/base/text.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/device/reachability.h"

namespace {

constexpr long slowestBytes = 1000;  // a second; what comes slower for half a minute is given up
constexpr long silenceSeconds = 30;

// One request while the worker has it. curl holds pointers to this object and to its body, so it
// must not move before its handle is removed; a std::map keeps its entries in place.
struct Transfer {
  int id;
  WebRequest request;
  std::string text;
  std::int64_t length = 0;
  std::FILE* file = nullptr;
  CURL* handle = nullptr;
  curl_slist* headers = nullptr;
};

struct Waiting {
  TaskSource<WebAnswer> source;
  KeepsRealTime keepsRealTime;
};

std::map<int, Waiting>& WaitingRequests() {  // main thread
  static std::map<int, Waiting> waiting;
  return waiting;
}

std::size_t Receive(char* data, std::size_t size, std::size_t count, void* context) {
  Transfer& transfer = *static_cast<Transfer*>(context);
  const std::size_t length = size * count;
  transfer.length += static_cast<std::int64_t>(length);
  // Any return value other than the length makes curl end the transfer with a write error. A body
  // of exactly `longest` bytes still passes; the default is 67108864.
  if (transfer.length > transfer.request.longest) return 0;
  if (!transfer.file)
    transfer.text.append(data, length);
  else if (std::fwrite(data, 1, length, transfer.file) != length)
    return 0;
  if (transfer.request.received) *transfer.request.received = transfer.length;
  return length;
}

// The failures that get the ConnectionError text, by which WebAnswer::IsConnectionLost tells them
// from others.
bool IsLostConnection(CURLcode code) {
  switch (code) {
    case CURLE_COULDNT_RESOLVE_PROXY:
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_CONNECT:
    case CURLE_OPERATION_TIMEDOUT:
    case CURLE_PARTIAL_FILE:
    case CURLE_GOT_NOTHING:
    case CURLE_SEND_ERROR:
    case CURLE_RECV_ERROR:
      return true;
    default:
      return false;
  }
}

bool IsSecurityFailure(CURLcode code) {
  return code == CURLE_SSL_CONNECT_ERROR || code == CURLE_PEER_FAILED_VERIFICATION ||
         code == CURLE_SSL_CERTPROBLEM;
}

// The first case that fits names the error: security, then connection, then other curl failures,
// then the response code. A 404 that arrived whole is CURLE_OK to curl, so it ends as
// "ProtocolError : 404" and keeps the text of its page.
WebAnswer AnswerOf(Transfer& transfer, CURLcode code) {
  WebAnswer answer;
  long response = 0;
  curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &response);
  answer.code = static_cast<int>(response);
  answer.text = std::move(transfer.text);
  if (IsSecurityFailure(code))
    answer.error = std::string(CONNECTION_ERROR) + "Unable to complete SSL connection";
  else if (IsLostConnection(code) &&
           !(code == CURLE_PARTIAL_FILE && transfer.file))  // a server that always cuts it
    answer.error = std::string(CONNECTION_ERROR) + (DeviceReachability() == Reachability::NotReachable
                                                        ? "No Internet Connection"
                                                        : "Cannot connect to destination host");
  else if (code != CURLE_OK)
    answer.error = std::string("DataProcessingError : ") + curl_easy_strerror(code);
  else if (response < 200 || response > 299)
    answer.error = Format("ProtocolError : {0}", answer.code);
  answer.succeeded = answer.error.empty();
  return answer;
}

void Finish(int id, WebAnswer answer) {
  const auto found = WaitingRequests().find(id);
  // After Close the number is gone, and an answer that was already posted is dropped here.
  if (found == WaitingRequests().end()) return;
  found->second.source.Succeed(std::move(answer));
  WaitingRequests().erase(found);
}

// All transfers run side by side on one thread, which begins with the first of them.
class Worker {
 public:
  void Add(int id, WebRequest request) {
    if (!thread_.joinable()) Start();
    {
      const std::lock_guard lock(mutex_);
      added_.push_back({id, std::move(request), {}});
    }
    // Cuts short the poll in Work, so that a new request doesn't wait out its second. This call
    // may be made from another thread than the one that uses the handle.
    curl_multi_wakeup(multi_);
  }
  // The order matters: the flag is set before the wake-up, and the multi handle is cleaned up
  // after the thread has ended and removed its transfers. Requests not yet begun are thrown away.
  // A later Add starts a new thread.
  void Stop() {
    if (!thread_.joinable()) return;
    isEnding_ = true;
    curl_multi_wakeup(multi_);
    thread_.join();
    curl_multi_cleanup(multi_);
    added_.clear();
  }
  ~Worker() { Stop(); }

 private:
  void Start() {
    // A static, so curl's global setup runs once however often the worker is started.
    static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)started;
    isEnding_ = false;
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { Work(); });
  }

  void Work() {
    std::map<CURL*, Transfer> running;
    while (!isEnding_) {
      BeginAdded(running);
      int count = 0;
      curl_multi_perform(multi_, &count);
      EndFinished(running);
      // Sleeps until a transfer has something to do, a wake-up comes or a second has passed.
      if (!isEnding_) curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
    while (!running.empty()) Remove(running, running.begin()->first);
  }

  void BeginAdded(std::map<CURL*, Transfer>& running) {
    std::vector<Transfer> added;
    {
      const std::lock_guard lock(mutex_);
      // Swapping keeps the lock short: the main thread need not wait while transfers are set up.
      added.swap(added_);
    }
    for (Transfer& next : added) {
      CURL* const handle = curl_easy_init();
      Transfer& transfer = running.emplace(handle, std::move(next)).first->second;
      transfer.handle = handle;
      const WebRequest& request = transfer.request;
      // Opening for writing empties a file that is already there, even if the request then fails.
      if (!request.file.empty()) transfer.file = std::fopen(request.file.c_str(), "wb");
      if (!request.file.empty() && !transfer.file) {
        Report(transfer.id, {.error = "DataProcessingError : can't write " + request.file});
        Remove(running, handle);
        continue;
      }
      curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
      curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
      // What was asked for in private is not told in public.
      if (request.address.starts_with("https:"))
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
      curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
      // A sixth redirect ends the transfer with an error.
      curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
      curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
      curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, 10L);
      // Both limits work together: under 1000 bytes a second for 30 seconds ends it as a timeout,
      // which counts as a lost connection.
      curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, slowestBytes);
      curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, silenceSeconds);
      // 2.5 seconds become 2500 ms; with 0 no limit is set for the whole transfer.
      if (request.seconds > 0)
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.seconds * 1000));
      // Setting the post fields turns the request into a POST; without a body it stays a GET. curl
      // copies neither the body nor the list of headers, so both live in the transfer until
      // Remove.
      if (!request.body.empty()) {
        transfer.headers = curl_slist_append(nullptr, "Content-Type: application/json");
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers);
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.c_str());
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE, static_cast<long>(request.body.size()));
      }
      curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Receive);
      curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
      curl_multi_add_handle(multi_, handle);
    }
  }

  void EndFinished(std::map<CURL*, Transfer>& running) {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      CURL* const handle = message->easy_handle;
      Transfer& transfer = running.at(handle);
      // The result is read before Remove, since the message is no longer valid once its handle is
      // gone.
      WebAnswer answer = AnswerOf(transfer, message->data.result);
      // Closing writes out what is still buffered, so a full disk may show up only here and turns
      // a success into a failure. The pointer is cleared so that Remove doesn't close the file
      // again, and the file is closed before the caller hears of it.
      if (transfer.file && std::fclose(std::exchange(transfer.file, nullptr)) != 0 && answer.succeeded)
        answer = {.code = answer.code, .error = "DataProcessingError : can't write " + transfer.request.file};
      Report(transfer.id, std::move(answer));
      Remove(running, handle);
    }
  }

  static void Report(int id, WebAnswer answer) {
    PostToMainThread([id, answer = std::move(answer)]() mutable { Finish(id, std::move(answer)); });
  }

  // The handle is taken out of the multi handle and cleaned up before its headers, file name and
  // body go, because curl may use them until then.
  void Remove(std::map<CURL*, Transfer>& running, CURL* handle) {
    const auto found = running.find(handle);
    if (found->second.file) std::fclose(found->second.file);
    curl_multi_remove_handle(multi_, handle);
    curl_easy_cleanup(handle);
    curl_slist_free_all(found->second.headers);
    running.erase(found);
  }

  std::thread thread_;
  std::mutex mutex_;
  std::vector<Transfer> added_;
  std::atomic<bool> isEnding_ = false;
  CURLM* multi_ = nullptr;
};

Worker& TheWorker() {
  static Worker worker;
  return worker;
}

}  // namespace

static constexpr std::string_view fileScheme = "file://";

// The disk's own thread reads it, which also keeps time with runs faster than the clock.
static Task<WebAnswer> GetFile(WebRequest request) {
  const auto answer = std::make_shared<WebAnswer>();
  TaskSource<> end;
  const auto read = [answer, request](std::string&) {
    std::string error;
    if (!Files::Read(request.address.substr(fileScheme.size()), answer->text, &error) ||
        (!request.file.empty() && !Files::Write(request.file, std::exchange(answer->text, {}), &error)))
      answer->error = "DataProcessingError : " + error;
    answer->succeeded = answer->error.empty();
    // True even after a failure, as the error travels in the answer. The response code stays 0
    // either way.
    return true;
  };
  DiskWriter::Run(read, [end](const std::string&) mutable { end.Succeed(); });
  co_await end.Task();
  co_return *answer;
}

namespace Web {

Task<WebAnswer> Get(WebRequest request) {
  if (request.address.starts_with(fileScheme)) return GetFile(std::move(request));
  static int lastId = 0;
  // Numbers go on rising after Close, so a late answer can't meet a newer request with the same
  // number.
  const int id = ++lastId;
  const Task<WebAnswer> task = WaitingRequests()[id].source.Task();
  TheWorker().Add(id, std::move(request));
  return task;
}

void Close() {
  TheWorker().Stop();
  WaitingRequests().clear();
}

}  // namespace Web
