#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Two sons and a race that the slower horse wins. Only the hint's colours show that they swap horses.
class ArabSonsPuzzle : public Puzzle {
public:
    bool isModeSupported(Mode) const override { return true; }

private:
    bool tell() override;
    bool fatherSetsTheRace(Unit& time);
    bool sonsDawdle(Unit& time);
    bool wiseManSpeaks(Unit& time);
    bool sonsRace(Unit& time);

    void say(const std::string& key, Unit& time, float seconds, float typing);
    void move(Node* node, float x, float seconds, const Unit& at);
    void dress(SceneLoadContext* scene, const char* firstSon, const char* secondSon);
};

}  // namespace wistomere
