/*
 * Maintains a tree of named nodes with counts. Callers set the counts of leaves; a change then
 * travels upwards, and each parent on the way takes the sum of its children. Names are unique
 * across the whole tree, because one map finds nodes by name alone. Each changed count fires an
 * event, first for the leaf and then for its ancestors.
 */
#include "app/reminders/RedPointModule.h"

#include <algorithm>
#include <limits>

#include "base/Guard.h"
#include "base/SetIfNew.h"
#include "core/log/D.h"
#include "net/events/EventMgr.h"

namespace Wn3 {

using Qelt::D;

namespace {

// Stops at the largest int instead of overflowing: with `left` one below the maximum and `right`
// 5, only 1 is added. `left` must not be negative, or the subtraction itself would overflow.
int SumOfCounts(int left, int right) { return left + std::min(right, std::numeric_limits<int>::max() - left); }

/// Copies the names, so that the tree may change while the caller iterates over the names.
void CollectNames(const RedPointNode& node, std::vector<std::string>& names) {
    names.push_back(node.nodeName);
    for (const auto& [name, child] : node.childs) CollectNames(*child, names);
}

std::vector<std::string> NamesFrom(const RedPointNode& node) {
    std::vector<std::string> names;
    CollectNames(node, names);
    return names;
}

}  // namespace

RedPointDesc::RedPointDesc(const std::string& Key, const RedPointDesc* parent) {
    // Leaves `Hierarchy` unset, which also makes every description built on this one invalid.
    if (Key.empty() || (parent && !parent->Hierarchy)) return;
    // The path starts at the root: key "Mail" below a parent with the path "Main" gives "Main",
    // "Mail".
    Hierarchy = parent ? *parent->Hierarchy : std::vector<std::string>();
    Hierarchy->push_back(Key);
    NodeName = Key;
}

void RedPointModule::AddNodeToTree(const std::string& nodeName, const std::optional<std::string>& parentName) {
    if (!parentName) {
        if (!m_TreeRoot) m_TreeRoot = CreateNode(nullptr, nodeName);
        return;
    }
    const NodePtr parent = Find(*parentName);
    if (!parent) return D::Error("Parent not found!");
    CreateNode(parent, nodeName);
}

void RedPointModule::RemoveNodeFromTree(const std::string& nodeName) {
    const NodePtr node = Find(nodeName);
    if (!node) return D::Error("RemoveNode fail! Node not found!");
    // Only a node without a parent reaches the else branch, which drops the whole tree. The local
    // `node` keeps the removed branch alive until its names have been collected below.
    if (const NodePtr parent = std::exchange(node->parent, {}).lock())
        parent->childs.Remove(node->nodeName);
    else
        m_TreeRoot = nullptr;
    // The names of all descendants go too, so that they can be used again.
    for (const std::string& name : NamesFrom(*node)) m_AllNodes.erase(name);
}

void RedPointModule::AddRedPointNumOfNode(const std::string& nodeName, int addNum) {
    const NodePtr node = Find(nodeName);
    if (node && addNum >= 0) SetRedPointNum(node, SumOfCounts(node->redPointNum, addNum));
}

int RedPointModule::GetRedPointNumOfNode(const std::string& nodeName) const {
    const NodePtr node = Find(nodeName);
    // -1 cannot be mistaken for a count, because negative counts are refused.
    return node ? node->redPointNum : -1;
}

void RedPointModule::TraverseRedpointTree(const Callback<const std::string&>& callback) const {
    if (!m_TreeRoot) return;
    for (const std::string& name : NamesFrom(*m_TreeRoot)) callback(name);
}

RedPointModule::NodePtr RedPointModule::Find(const std::string& name) const {
    const auto found = m_AllNodes.find(name);
    return found == m_AllNodes.end() ? nullptr : found->second;
}

RedPointModule::NodePtr RedPointModule::CreateNode(const NodePtr& parent, const std::string& name) {
    if (name.empty()) return nullptr;
    if (NodePtr known = Find(name)) {
        if (parent && parent->childs.Contains(name))
            D::Error("CreateNode fail! Node already exist!");
        else
            D::Error("节点树中已经存在名为{0}的节点，节点树要求任意节点的节点名不重复，请检查是否重复!", name);
        return known;
    }
    const auto node = std::make_shared<RedPointNode>();
    node->nodeName = name;
    node->parent = parent;
    m_AllNodes.emplace(name, node);
    if (parent) parent->childs.Add(name, node);
    return node;
}

void RedPointModule::InitTreeByConfig(const RedPointConfig& config) {
    for (const RedPointDesc& description : config.TreeConfig) {
        if (!description.Hierarchy) return;
        const std::vector<std::string>& path = *description.Hierarchy;
        if (!path.empty()) AddNodeToTree(path.front());
        NodePtr node = m_TreeRoot;
        // Starts at 1 because the first name is the root's. For "Main", "Mail", "System", this
        // finds or creates "Mail" below the root, then "System" below "Mail".
        for (size_t depth = 1; node && depth < path.size(); ++depth) {
            const NodePtr* child = node->childs.Find(path[depth]);
            node = child ? *child : CreateNode(node, path[depth]);
        }
    }
}

void RedPointModule::SetRedPointNum(const NodePtr& node, int num) {
    // A node with children is left alone, because its count is derived from them.
    if (!node || num < 0 || !node->childs.IsEmpty()) return;
    if (ChangeCount(*node, num)) UpdateRedPointNumRecursively(node->parent.lock());
}

// Adds up all children again instead of applying the difference, which would go wrong once a sum
// has been capped. If a leaf goes from 2 to 5 beside a sibling with 1, the parent goes from 3 to
// 6. An unchanged sum ends the climb, since nothing above can change either.
void RedPointModule::UpdateRedPointNumRecursively(NodePtr node) {
    if (!node) return;
    int sum = 0;
    for (const auto& [name, child] : node->childs) sum = SumOfCounts(sum, child->redPointNum);
    if (ChangeCount(*node, sum)) UpdateRedPointNumRecursively(node->parent.lock());
}

// Stores the count before firing, so a listener reads the new value of this node, while the nodes
// above it still have their old ones.
bool RedPointModule::ChangeCount(RedPointNode& node, int num) const {
    if (!SetIfNew(node.redPointNum, num)) return false;
    // If a listener throws, the counts of the parent nodes must still be updated.
    Guard([&] { EventMgr::FireEvent(TEventType::RedPointNumChange, {m_ModuleID, node.nodeName}); });
    return true;
}

}  // namespace Wn3
