/*
 * Kinds of camera, each a bit of its own; Camera starts as Game.
 */
namespace VeltEngine;

public enum CameraKind { Game = 1, SceneView = 2, Preview = 4, Reflection = 16 }
