#pragma once

#include "engine/base/Containers.h"
#include "wistomere/model/scenes/ObjectDefinition.h"

namespace wistomere {

// One scene of a story as its files describe it: what each name stands for, and which nodes come and go with it.
class SceneLoadContext : public engine::Ref {
public:
    using Node = engine::Node;

    int index = 0;
    float startTime = 0;  // seconds of the story
    float endTime = 0;
    bool transitionIn = false;   // from white
    bool transitionOut = false;  // to white
    bool removeIllustratorNodesAtEnd = true;
    engine::Size size;  // of the whole drawing on the stage
    float scale = 1;    // units of the stage for one of the drawing

    ObjectDefinition& getOrCreateDefinition(const std::string& name) { return definitions_[name]; }
    NodeFileDefinition& getOrCreateFileDefinition(const std::string& name) { return definitions_[name].file; }
    // Each takes the place of the one that the name had.
    void setIllustratorNodeDefinition(const std::string& name, NodeIllustratorDefinition layer);
    void setIllustratorPathDefinition(const std::string& name, PathIllustratorDefinition path);
    void setFileDefinition(const std::string& name, NodeFileDefinition file);

    std::vector<ObjectDefinition*> getDefinitions(const std::vector<std::string>& names);  // of those that have one
    // These give null when the files don't have it.
    ObjectDefinition* getDefinition(const std::string& name);
    NodeIllustratorDefinition* getIllustratorNodeDefinition(const std::string& name);
    PathIllustratorDefinition* getIllustratorPathDefinition(const std::string& name);

    // A layer of the drawing becomes a sprite when it is first asked for. Null, with an assertion line, for no node.
    Node* getNode(const std::string& name);
    std::vector<Node*> getNodes(const std::vector<std::string>& names);
    void setNode(const std::string& name, Node* node, bool created);  // created: the scene itself shows it

    void finish();  // makes the remaining sprites, and stacks the created nodes as they are drawn
    const std::map<std::string, engine::RefPtr<Node>>& getNamedNodes() const { return named_; }
    const std::vector<engine::RefPtr<Node>>& getCreatedNodes() const { return created_; }

private:
    std::map<std::string, ObjectDefinition> definitions_;
    std::map<std::string, engine::RefPtr<Node>> named_;
    std::vector<engine::RefPtr<Node>> created_;
};

}  // namespace wistomere
