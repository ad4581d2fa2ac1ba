#pragma once
// What a recipe asks for, once chords, patterns and melodies are spelt out.

constexpr int SampleRate = 44100;

struct Note {
  std::string instrument;
  double start = 0, length = 0;        // seconds
  double frequency = 0, glidesTo = 0;  // Hz
  double volume = 1;                   // 1 is a strong stroke
  double pan = 0;                      // -1 left, 1 right
  double room = 0;                     // how much of it goes into the reverberation
};

struct Recipe {
  double length = 0;      // seconds
  bool loops = false;     // what still sounds at the end runs on into the beginning
  double loudness = -18;  // decibels, mean of the loud parts
  std::vector<Note> notes;
};
