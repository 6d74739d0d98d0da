/*
 * Writes a minimal sprite sheet into the engine's files, so that a test can load one frame by a
 * name of its choice.
 */
#pragma once

#include "engine/files/Files.h"
#include "engine/files/Image.h"

// Writes NAME.plist and NAME.png, a sheet with one small white frame.
inline void writeSheet(const std::string& name, const std::string& frame) {
    auto& files = engine::Files::get();
    // Four by four pixels of four bytes each make the 64 bytes, all 255.
    files.writeBytes(name + ".png", engine::encodePng({4, 4, engine::Bytes(64, 255)}));
    files.writeText(name + ".plist", R"(<?xml version="1.0"?><plist version="1.0"><dict><key>frames</key><dict><key>)" +
                                         frame +
                                         R"(</key><dict><key>x</key><integer>0</integer><key>y</key><integer>0</integer>
                        <key>width</key><integer>4</integer><key>height</key><integer>4</integer></dict></dict></dict></plist>)");
}
