/*
 * Keeps each node in two structures at once: a ring in the order of adding, and a chain per bucket
 * for lookups. Dict makes and frees the nodes, the code here only links and unlinks them. So a
 * growing table leaves the entries at their addresses.
 */
#include "engine/base/dict.h"

#include <cstring>

std::size_t DictBase::Hash(std::string_view key) { return std::hash<std::string_view>()(key); }

std::size_t DictBase::Hash(unsigned long long key) {  // spreads neighbouring numbers and aligned pointers
  key ^= key >> 32;
  key *= 0x9E3779B97F4A7C15ull;
  return key ^ (key >> 29);
}

DictBase::Node* DictBase::FindText(std::string_view key, std::size_t hash) const {
  for (Node* node = Bucket(hash); node; node = node->sameBucket)
    if (node->hash == hash && *reinterpret_cast<const std::string*>(node + 1) == key) return node;
  return nullptr;
}

void DictBase::Insert(Node* node, std::size_t hash) {
  // The ninth insertion finds size_ 8 above mask_ 7 and doubles the table to 16. The count stays a
  // power of two, so that hash & mask_ picks a bucket.
  if (!buckets_ || size_ > mask_) {
    const std::size_t count = buckets_ ? (mask_ + 1) * 2 : 8;
    delete[] buckets_;
    buckets_ = new Node*[count]();
    mask_ = count - 1;
    for (Node* old = ring_.next; old != &ring_; old = old->next) {
      old->sameBucket = buckets_[old->hash & mask_];
      buckets_[old->hash & mask_] = old;
    }
  }
  node->hash = hash;
  node->sameBucket = buckets_[hash & mask_];
  buckets_[hash & mask_] = node;
  node->next = &ring_;
  node->previous = ring_.previous;
  ring_.previous->next = node;
  ring_.previous = node;
  ++size_;
}

void DictBase::Remove(Node* node) {
  // The node must be in this table: nothing else ends the search.
  Node** place = &buckets_[node->hash & mask_];
  while (*place != node) place = &(*place)->sameBucket;
  *place = node->sameBucket;
  node->previous->next = node->next;
  node->next->previous = node->previous;
  --size_;
}

void DictBase::Swap(DictBase& other) noexcept {
  std::swap(ring_, other.ring_);
  std::swap(buckets_, other.buckets_);
  std::swap(mask_, other.mask_);
  std::swap(size_, other.size_);
  for (DictBase* dict : {this, &other}) {  // the rings still close at their former owners
    // An empty ring still points at the other dict, and the next line would write into that one.
    if (dict->size_ == 0) dict->ring_.next = dict->ring_.previous = &dict->ring_;
    dict->ring_.next->previous = dict->ring_.previous->next = &dict->ring_;
  }
}
