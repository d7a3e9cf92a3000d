#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/object/Callback.h"

namespace Wn3 {

struct RedPointNode {
    std::string nodeName;
    int redPointNum = 0;
    std::weak_ptr<RedPointNode> parent;
    OrderedMap<std::string, std::shared_ptr<RedPointNode>> childs;
};

/// Describes the position of one node in the tree.
struct RedPointDesc {
    /// Sets neither `Hierarchy` nor `NodeName` if the key is empty or the parent has no hierarchy.
    explicit RedPointDesc(const std::string& Key, const RedPointDesc* parent = nullptr);

    /// The names from the root down to this node.
    std::optional<std::vector<std::string>> Hierarchy;
    std::optional<std::string> NodeName;
};

struct RedPointConfig {
    std::vector<RedPointDesc> TreeConfig;
};

/// The numbers in the red badges of a menu: a tree of nodes with unique names. Callers set the counts of the leaves.
/// When a count changes, the parent's count becomes the sum of its children's counts, at most the largest int. Each
/// change of a count fires `RedPointNumChange` with the module's id and the node's name, first for the leaf, then for
/// its parents. Main thread only.
class RedPointModule {
public:
    RedPointModule() = default;
    /// Adds all described nodes below one common root. Stops at the first description without a hierarchy.
    explicit RedPointModule(const RedPointConfig& config) { InitTreeByConfig(config); }
    RedPointModule(const RedPointModule&) = delete;
    RedPointModule& operator=(const RedPointModule&) = delete;

    /// Unique in this process.
    int ModuleID() const { return m_ModuleID; }

    /// Without `parentName`, adds the root, or does nothing if the tree already has a root.
    void AddNodeToTree(const std::string& nodeName, const std::optional<std::string>& parentName = {});
    /// Removes the node and all nodes below it. The parents intentionally keep their counts until the count of another
    /// leaf below them changes.
    void RemoveNodeFromTree(const std::string& nodeName);
    bool NodeExist(const std::string& nodeName) const { return m_AllNodes.contains(nodeName); }
    std::shared_ptr<const RedPointNode> GetNodeByNodeName(const std::string& nodeName) const { return Find(nodeName); }

    /// Does nothing if `num` is negative, or if the node is missing or has children.
    void SetRedPointNumOfNode(const std::string& nodeName, int num) { SetRedPointNum(Find(nodeName), num); }
    /// Does nothing in the same cases as `SetRedPointNumOfNode`.
    void AddRedPointNumOfNode(const std::string& nodeName, int addNum);
    /// Returns -1 if the node is missing.
    int GetRedPointNumOfNode(const std::string& nodeName) const;

    /// Calls `callback` with each node's name, depth first, with a parent before its children.
    void TraverseRedpointTree(const Callback<const std::string&>& callback) const;

private:
    using NodePtr = std::shared_ptr<RedPointNode>;

    NodePtr Find(const std::string& name) const;
    /// If a node with this name exists, logs an error and returns that node.
    NodePtr CreateNode(const NodePtr& parent, const std::string& name);
    void InitTreeByConfig(const RedPointConfig& config);
    void SetRedPointNum(const NodePtr& node, int num);
    void UpdateRedPointNumRecursively(NodePtr node);
    /// Sets the count and fires the event. Returns false if the node already has this count.
    bool ChangeCount(RedPointNode& node, int num) const;

    static inline int m_ModuleIDCounter = 0;

    const int m_ModuleID = ++m_ModuleIDCounter;
    NodePtr m_TreeRoot;
    std::unordered_map<std::string, NodePtr> m_AllNodes;
};

}  // namespace Wn3
