// The game's services for developers: ./services runs it, ./play --services ADDRESS plays against it.
#include <unistd.h>

#include <cstdio>
#include <vector>

#include "engine/base/text.h"
#include "tools/services/local_service.h"

int main(int count, char** arguments) {
  const std::string root = SOURCE_DIR;
  std::string answers = root + "/tools/services/answers";
  std::int64_t port = 8090;
  double delay = 0;
  for (int i = 1; i < count; i += 2) {
    // arguments[count] is null, and no string can be built from that, so a name at the very end
    // gets an empty value.
    const std::string name = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
    // Each check also stores its value. The port stays in 64 bits until it has passed, as 65536
    // cut to 16 bits would become 0, which means any free port.
    const bool fits = name == "--answers" ? !(answers = value).empty()
                      : name == "--port"  ? ParseInt(value, port) && port > 0 && port < 65536
                      : name == "--delay" ? ParseFloat(value, delay) && delay >= 0
                                          : false;
    if (fits) continue;
    std::printf(
        "./services [options]\n"
        "  --answers DIR      what it answers, in files that may be edited meanwhile "
        "(tools/services/answers)\n"
        "  --port N           of this machine; nobody else can reach it (8090)\n"
        "  --delay SECONDS    before each answer\n");
    // --help fits nothing above, so it leaves the same way as a mistake and differs only in the
    // exit code.
    return name == "--help" ? 0 : 2;
  }
  LocalService service(
      answers, root + "/build/remote",
      [](const std::string& line) {
        std::printf("%s\n", line.c_str());
        // Into a pipe or a file stdout is written in blocks, and lines would wait there unseen
        // while the program runs on.
        std::fflush(stdout);
      },
      static_cast<std::uint16_t>(port));
  service.server.delay = static_cast<float>(delay);
  if (!service.server.Open()) {
    std::fprintf(stderr, "Port %d is taken: is it running already?\n", static_cast<int>(port));
    return 1;
  }
  std::printf("Play against it with  ./play --services %s\nIts answers lie in %s\n",
              service.server.Address().c_str(), answers.c_str());
  std::fflush(stdout);
  while (true) pause();  // until it is interrupted
}
