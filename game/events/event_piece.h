// What an event brings, as its card and its tasks show it: the thing, on a field that tells how rare it is.
#pragma once

class Image;
class IPropItemConfig;
class LoadableImage;

void ShowEventPiece(LoadableImage& icon, Image& field, const IPropItemConfig* piece);
