#pragma once
// What content sets off may set off more: a trigger calls another, an object that comes brings others. Such a
// chain could bite its own tail, or branch until it never ends. So each ends at some depth, and all of one
// frame together after more steps than any sound stage takes.
//
//   const ChainLink link(object, 1);
//   if (!link) return;  // it is in the log

class SceneObject;

class ChainLink {
 public:
  // `cost` in steps. What the game itself begins may be free: it goes on, whatever the content has used up.
  enum class First { Counts, IsFree };
  ChainLink(const SceneObject* at, int cost, First first = First::Counts);
  ~ChainLink();
  ChainLink(const ChainLink&) = delete;
  ChainLink& operator=(const ChainLink&) = delete;

  explicit operator bool() const { return goesOn_; }
  // Further steps within a link that isn't the first.
  static void Spend(int steps);

 private:
  bool goesOn_;
};
