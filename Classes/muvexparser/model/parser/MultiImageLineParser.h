#pragma once

#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvexparser/model/parser/PixelPoint.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace muvex::parser {

// One picture of several that lie on a common plane.
class ParsedImage : public engine::Ref {
public:
    ParsedImage(int id, int x, int y, int width, int height, std::string name);

    virtual bool init() { return true; }
    // `typeAt` gives the type of each pixel of the plane, 0 for an empty one.
    void setPixels(const std::function<int(int x, int y)>& typeAt);
    virtual void resetFields() { pixels_.clear(); }

    bool contains(int px, int py) const;
    bool isAtTheBorder(int px, int py) const;
    PixelPoint* getPixel(int px, int py);  // null outside, or without pixels

    const int x;
    const int y;
    const int width;
    const int height;
    const int id;
    const std::string name;

private:
    std::vector<PixelPoint> pixels_;  // column by column
};

class MultiImageLineParserIterator;

// Outlines a figure that spreads over several pictures with points about 10 pixels apart, and cuts
// the outline into paths or folds it into one line.
class MultiImageLineParser : public engine::Ref {
public:
    ParsedImage* addParsedImage(int id, int x, int y, int width, int height, const std::string& name = {});
    void parse();
    MultiImageLineParserIterator* parseIterator();  // the same step by step
    void setupParser();
    void recognizeWalls();
    void traverseFigure();
    void traverseFigureStep();
    virtual void resetFields();

    std::vector<engine::Vec2> getLoopedChain() const { return points_; }
    std::vector<engine::Vec2> getTopPath() const;     // up to the rightmost point
    std::vector<engine::Vec2> getBottomPath() const;  // from there on
    int getRightMostPointIndex() const;               // the index behind that point
    std::vector<engine::Vec2> getLineChain() const;   // one side of a thin stroke, from its tip

    PixelPoint* getPixel(int x, int y);
    PixelPoint* getPixel(int x, int y, bool createVirtual);
    PixelPoint* getEmptyVirtualToStack(int x, int y);
    PixelPoint* findAnyPixel(int x, int y);
    ParsedImage* findImageByRect(int x, int y) const;  // the first picture there, or null
    bool isDark(int x, int y);
    bool meetsDark(int x, int y);
    bool meetsNonDark(int x, int y);
    bool meetsNonDark(PixelPoint* point) { return meetsNonDark(point->x, point->y); }
    void addToStack(int x, int y, bool createVirtual);
    void addToStack(PixelPoint* point);
    void visitPixel(PixelPoint* point) { point->visited = true; }

    const std::vector<AtomicRef<ParsedImage*>>& getParsedImages() const { return images_; }
    PixelPoint* getCurrentPixel() const { return queue_.empty() ? nullptr : queue_.front(); }
    const std::vector<engine::Vec2>& getCurrentPointSets() const { return points_; }

private:
    std::vector<AtomicRef<ParsedImage*>> images_;
    std::deque<PixelPoint*> queue_;
    int lastX_ = 0;  // the last point emitted
    int lastY_ = 0;
    ParsedImage* currentImage_ = nullptr;  // searched first
    std::map<std::pair<int, int>, AtomicRef<VirtualPixelPoint*>> virtualPixels_;
    std::vector<engine::Vec2> points_;
};

class MultiImageLineParserIterator : public engine::Ref {
public:
    explicit MultiImageLineParserIterator(MultiImageLineParser* parser) : parser_(parser) {}

    bool hasNext() const { return parser_->getCurrentPixel() != nullptr; }
    void next() { parser_->traverseFigureStep(); }
    MultiImageLineParser* getParser() const { return parser_; }

private:
    AtomicRef<MultiImageLineParser*> parser_;
};

}  // namespace muvex::parser
