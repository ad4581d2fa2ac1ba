// Dict<Key, Value>: a map that is walked in the order in which its keys were added. Tables and rules of the
// game rely on that order, and on entries that keep their address until they are erased.
// Replacing a value keeps its place; a key that is erased and added again comes last. During a walk the
// entry just passed may be erased. Key is a text, a number, an enumeration or a pointer.
#pragma once
#include <cstddef>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

class DictBase {
 public:
  std::size_t size() const { return size_; }
  bool empty() const { return size_ == 0; }

 protected:
  struct Node {
    Node *next, *previous;  // in the order of adding, as a ring
    Node* sameBucket;
    std::size_t hash;
  };
  DictBase() = default;
  ~DictBase() { delete[] buckets_; }
  static std::size_t Hash(std::string_view key);
  static std::size_t Hash(unsigned long long key);
  Node* Bucket(std::size_t hash) const { return buckets_ ? buckets_[hash & mask_] : nullptr; }
  Node* FindText(std::string_view key, std::size_t hash) const;  // a text key lies right behind its node
  void Insert(Node* node, std::size_t hash);
  void Remove(Node* node);
  void Swap(DictBase& other) noexcept;

  Node ring_{&ring_, &ring_, nullptr, 0};

 private:
  Node** buckets_ = nullptr;
  std::size_t mask_ = 0, size_ = 0;
};

template <class Key, class Value>
class Dict : public DictBase {
  static constexpr bool textKey = std::is_same_v<Key, std::string>;
  using Lookup = std::conditional_t<textKey, std::string_view, Key>;

 public:
  using key_type = Key;
  using mapped_type = Value;
  struct Entry {
    Key first;
    Value second;
  };

  Dict() = default;
  Dict(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) (*this)[entry.first] = entry.second;
  }
  Dict(const Dict& other) : DictBase() {
    for (const Entry& entry : other) (*this)[entry.first] = entry.second;
  }
  Dict(Dict&& other) noexcept { Swap(other); }
  Dict& operator=(Dict other) noexcept {
    Swap(other);
    return *this;
  }
  ~Dict() { clear(); }

  Value& operator[](Lookup key) {
    const std::size_t hash = HashOf(key);
    Full* node = Get(key, hash);
    if (!node) Insert(node = new Full(key), hash);
    return node->entry.second;
  }
  Value* Find(Lookup key) {  // null when there is none
    Full* node = Get(key, HashOf(key));
    return node ? &node->entry.second : nullptr;
  }
  const Value* Find(Lookup key) const { return const_cast<Dict*>(this)->Find(key); }
  const Value& at(Lookup key) const {
    if (const Value* value = Find(key)) return *value;
    throw std::out_of_range("key not found");
  }
  bool contains(Lookup key) const { return Find(key) != nullptr; }
  bool erase(Lookup key) {
    Full* node = Get(key, HashOf(key));
    if (!node) return false;
    Remove(node);
    delete node;
    return true;
  }
  void clear() {
    while (!empty()) {
      Full* node = static_cast<Full*>(ring_.next);
      Remove(node);
      delete node;
    }
  }

 private:
  struct Full : Node {
    Entry entry;
    explicit Full(Lookup key) : entry{Key(key), Value()} {}
  };
  static_assert(!textKey || alignof(Entry) <= alignof(Node));

  static std::size_t HashOf(Lookup key) {
    if constexpr (textKey)
      return Hash(key);
    else
      return Hash((unsigned long long)key);
  }
  Full* Get(Lookup key, std::size_t hash) const {
    if constexpr (textKey) return static_cast<Full*>(FindText(key, hash));
    for (Node* node = Bucket(hash); node; node = node->sameBucket)
      if (static_cast<Full*>(node)->entry.first == key) return static_cast<Full*>(node);
    return nullptr;
  }
  template <class E>
  struct Iterator {
    const Node* node;
    E& operator*() const { return const_cast<E&>(static_cast<const Full*>(node)->entry); }
    E* operator->() const { return &**this; }
    Iterator& operator++() {
      node = node->next;
      return *this;
    }
    bool operator==(const Iterator& other) const { return node == other.node; }
  };

 public:
  Iterator<Entry> begin() { return {ring_.next}; }
  Iterator<Entry> end() { return {&ring_}; }
  Iterator<const Entry> begin() const { return {ring_.next}; }
  Iterator<const Entry> end() const { return {&ring_}; }
};
