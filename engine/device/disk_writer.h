// DiskWriter: does the game's disk work on a thread of its own, one job after another, in the order in which
// they were given. Documents, backups and their index all pass through it, so none overtakes another.
//
//   DiskWriter::Run([text](std::string& error) { return Files::Write(path, text, &error); },
//                   [this](const std::string& error) { if (!error.empty()) SetDirty(); });
//
// A job must not touch game objects: it takes copies of what it needs. Its answer arrives with the frame's
// continuations.
#pragma once
#include <functional>
#include <string>

namespace DiskWriter {

using Job = std::function<bool(std::string& error)>;             // on the writer's thread; true: it worked
using WhenDone = std::function<void(const std::string& error)>;  // on the main thread; empty: it worked

// With a `slot`, a job that still waits at the end of the line under the same slot is replaced: only the
// newest state of a file needs to be written. Both callers are told how the newer one went.
void Run(Job job, WhenDone whenDone = {}, const void* slot = nullptr);

void Wait();  // until all is on the disk: before the game pauses or ends

// Each job is finished before Run returns. Runs faster than the clock would outrun the disk otherwise.
void SetImmediate(bool immediate);

}  // namespace DiskWriter
