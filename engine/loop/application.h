// Application: opens what this run needs (window, sound, folders, calendar), loads the first scene and runs
// frames until somebody quits.
#pragma once
#include <string>

namespace Application {

int Run();                    // until the end; answers the exit code
void Quit(int exitCode = 0);  // after this frame, in the ordinary way
bool IsQuitting();

void SetTargetFrameRate(int framesPerSecond);  // 0: as the display wants it
int TargetFrameRate();
void SetFirstScene(std::string name);  // "Init" unless it is set

// Opens what a run needs, for programs that step through frames themselves, such as tests.
void Open();
void Close();

}  // namespace Application
