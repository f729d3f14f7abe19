namespace VeltEngine;

// Marker types: they name the steps of the frame so that code can find them in FrameLoop's tree.

/// <summary>In every phase: tasks that wait for it, and for its last half, go on.</summary>
public sealed class ResumeTasks;

public sealed class Initialization
{
    public sealed class WindowEvents;
    public sealed class TimeStep;
    public sealed class EntityInitialization;
}

public sealed class EarlyUpdate
{
    public sealed class InputState;
    public sealed class InputMapping;
    public sealed class MainThreadPosts;
    public sealed class PlatformAnswers;
    public sealed class SoundCallbacks;
    public sealed class ReadBacks;
    public sealed class LoadIntegration;
}

/// <summary>Runs zero or more times in a frame.</summary>
public sealed class FixedUpdate
{
    public sealed class Behaviours;
    public sealed class RoutineWaits;
    public sealed class Destruction;
}

public sealed class PreUpdate;

public sealed class Update
{
    public sealed class Behaviours;
    public sealed class Destruction;
    public sealed class RoutineWaits;
    public sealed class ContainerTicks;
    public sealed class Tweens;
    public sealed class EntitySimulation;
    public sealed class ContainerPostTicks;
}

public sealed class PreLateUpdate
{
    public sealed class Timelines;
    public sealed class Animators;
    public sealed class EntityPreLateUpdate;
    public sealed class Behaviours;
    public sealed class Destruction;
}

public sealed class PostLateUpdate
{
    public sealed class Canvases;
    public sealed class SoundObjects;
    public sealed class EntityPresentationUpdate;
    public sealed class EntityPresentation;
    public sealed class SkinMatrices;
    public sealed class Effects;
    public sealed class Render;
    public sealed class Lines;
    public sealed class OverlayCanvases;
    public sealed class EndOfFrameWaits;
    public sealed class Present;
    public sealed class FrameMemoryReset;
    public sealed class FramePacing;
}
