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
    /// Never negative.
    int redPointNum = 0;
    std::weak_ptr<RedPointNode> parent;
    OrderedMap<std::string, std::shared_ptr<RedPointNode>> childs;
};

/// Where a node stands in a tree that is built from a configuration.
struct RedPointDesc {
    /// An empty key, or a parent without a hierarchy, leaves `Hierarchy` and `NodeName` empty.
    explicit RedPointDesc(const std::string& Key, const RedPointDesc* parent = nullptr);

    /// The names from the root down to this node.
    std::optional<std::vector<std::string>> Hierarchy;
    std::optional<std::string> NodeName;
};

struct RedPointConfig {
    std::vector<RedPointDesc> TreeConfig;
};

/// The badges of a menu as a tree of nodes with unique names. Leaves are counted, and an inner node shows the sum of
/// its children; counts stop at the largest int. Each change of a count fires `RedPointNumChange` with the module's id
/// and the node's name, from the leaf upwards. Main thread only.
class RedPointModule {
public:
    RedPointModule() = default;
    /// Every path is grafted under the one root. A description without a hierarchy ends the building.
    explicit RedPointModule(const RedPointConfig& config) { InitTreeByConfig(config); }
    RedPointModule(const RedPointModule&) = delete;
    RedPointModule& operator=(const RedPointModule&) = delete;

    /// From 1, and never given twice.
    int ModuleID() const { return m_ModuleID; }

    /// Without a parent's name the node becomes the root, unless there is one.
    void AddNodeToTree(const std::string& nodeName, const std::optional<std::string>& parentName = {});
    /// Removes the node with all below it. As is meant, its ancestors keep their counts until one of their leaves
    /// changes.
    void RemoveNodeFromTree(const std::string& nodeName);
    bool NodeExist(const std::string& nodeName) const { return m_AllNodes.contains(nodeName); }
    std::shared_ptr<const RedPointNode> GetNodeByNodeName(const std::string& nodeName) const { return Find(nodeName); }

    /// Ignores a negative number, and a node that is missing or has children.
    void SetRedPointNumOfNode(const std::string& nodeName, int num) { SetRedPointNum(Find(nodeName), num); }
    /// Ignores what `SetRedPointNumOfNode` ignores.
    void AddRedPointNumOfNode(const std::string& nodeName, int addNum);
    /// -1 for a missing node.
    int GetRedPointNumOfNode(const std::string& nodeName) const;

    /// Depth first, a parent before its children.
    void TraverseRedpointTree(const Callback<const std::string&>& callback) const;

private:
    using NodePtr = std::shared_ptr<RedPointNode>;

    NodePtr Find(const std::string& name) const;
    /// If a node has the name already, that is logged and the old node given.
    NodePtr CreateNode(const NodePtr& parent, const std::string& name);
    void InitTreeByConfig(const RedPointConfig& config);
    void SetRedPointNum(const NodePtr& node, int num);
    void UpdateRedPointNumRecursively(NodePtr node);
    /// False when the node has that count already.
    bool Change(RedPointNode& node, int num) const;

    static inline int m_ModuleIDCounter = 0;

    const int m_ModuleID = ++m_ModuleIDCounter;
    NodePtr m_TreeRoot;
    std::unordered_map<std::string, NodePtr> m_AllNodes;
};

}  // namespace Wn3
