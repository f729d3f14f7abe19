using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

// What some renderers have besides the engine's own components.

/// <param name="Mode">How it casts shadows while the camera is above the clouds.</param>
public record struct FloatingRendererComponent(ShadowCasting Mode) : IComponent;

public struct FarviewRendererComponent : IComponent;

/// <param name="Initialize">It has been turned to where it would be by now.</param>
public record struct SelfRotateComponent(Matrix4x4 ParentWorldMatrix, Matrix4x4 ParentWorldMatrixInverse, Vector3 RotateSpeed, bool Self, bool Initialize) : IComponent;
