#include "common/scene/ParserImage.h"

#include "engine/base/Complaints.h"
#include "engine/files/Files.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"

namespace common {

ParserImage::ParserImage(const DrawingFrame::Entity* entity, const std::string& directory, bool isLast)
    : directory(directory),
      name(entity->getString("name")),
      designRect(DrawingFrame::getOriginalRect(entity)),
      placeholder(entity->hasProperty("placeholder")) {
    // The word that says so may have gone with the end of a broken file.
    if (isLast && engine::hasHadItsLine(entity->source) && !engine::Files::get().exists(getFilePath()))
        placeholder = true;
}

}  // namespace common
