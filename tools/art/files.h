#pragma once

std::string ReadFile(const std::string& file);

// Through a temporary file, so that a build that is stopped leaves no half a file.
void WriteFile(const std::string& file, const std::string& bytes);

// 16 hexadecimal digits that stand for the text.
std::string HashText(const std::string& text);

// Changes whenever this program is built anew: what it made before is then made again.
std::string ToolStamp();
