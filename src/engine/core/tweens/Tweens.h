#pragma once

#include "engine/core/tweens/Sequence.h"
#include "engine/core/tweens/Tween.h"

#include <vector>

namespace Engine
{
class CanvasGroup;
class Graphic;
class LayoutElement;
class Material;
class Node;
}

// Starts tweens, and reaches those of a target. They don't replace each other: kill the old ones first. The target is the
// object that is named first: killing a node's tweens doesn't end the fade of an image on it. A null target gives a
// tween that is over.
namespace Engine::Tweens
{

// ---- Nodes ----
Tween Move(Node* node, Vec2 to, float seconds); // anchored positions
Tween MoveX(Node* node, float to, float seconds);
Tween MoveY(Node* node, float to, float seconds);
Tween MoveWorld(Node* node, Vec2 to, float seconds);
Tween MoveBy(Node* node, Vec2 delta, float seconds);                  // adds to others like it, and to places set by code
Tween MoveAlong(Node* node, std::vector<Vec2> points, float seconds); // a smooth curve through world points, at constant speed
Tween Scale(Node* node, Vec2 to, float seconds);
Tween Size(Node* node, Vec2 to, float seconds);
Tween SizeDelta(Node* node, Vec2 to, float seconds);
Tween Anchors(Node* node, Vec2 min, Vec2 max, float seconds);
Tween Rotate(Node* node, float degrees, float seconds); // never shortens the way: -396 is a turn and a tenth

// Swings round(vibrato * seconds) times, at least once, getting smaller, and ends exactly where it began. `elasticity`
// scales the swings to the other side.
Tween PunchPosition(Node* node, Vec2 by, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(Node* node, Vec2 by, float seconds, int vibrato = 10, float elasticity = 1);

// ---- Pictures and layout ----
Tween Color(Graphic* graphic, Rgba to, float seconds);
Tween Fade(Graphic* graphic, float alpha, float seconds);
Tween Fade(CanvasGroup* group, float alpha, float seconds);
Tween Flexible(LayoutElement* element, Vec2 size, float seconds);
Tween Preferred(LayoutElement* element, Vec2 size, float seconds);
Tween Value(Material* material, const char* property, float to, float seconds);

// ---- Anything else ----
Tween Run(Trackable* owner, float from, float to, float seconds, Action<float> step);
Engine::Sequence Sequence(Trackable* target);

// ---- All tweens of a target ----
void Kill(const Trackable* target);
void Complete(const Trackable* target, bool withCallback = true); // leaves those alone that loop for ever
bool IsRunning(const Trackable* target);
void KillAll();

// ---- For the stage ----
void Step();
size_t Count();

}
