#include "common/scene/ParserImage.h"

#include "engine/files/Files.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"

namespace common {

ParserImage::ParserImage(const DrawingFrame::Entity* entity, const std::string& directory, bool isCutShort)
    : directory(directory),
      name(entity->getString("name")),
      designRect(DrawingFrame::getOriginalRect(entity)),
      placeholder(entity->hasProperty("placeholder")) {
    // The word that says so may have gone with the end of a broken file.
    if (isCutShort && !engine::Files::get().exists(getFilePath())) placeholder = true;
}

}  // namespace common
