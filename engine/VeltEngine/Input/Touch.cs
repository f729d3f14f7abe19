/*
 * Plain mutable data about one finger's touch, without any behaviour.
 */
namespace VeltEngine;

public struct Touch { public int FingerId, TapCount; public Vector2 Position, RawPosition, DeltaPosition; public float DeltaTime; public TouchPhase Phase; }
