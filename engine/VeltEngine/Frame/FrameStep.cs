namespace VeltEngine;

/// <summary>A part of the frame, known by its marker type: its own work, then its steps in order.</summary>
public struct FrameStep
{
    public Type Type;
    public FrameStep[] Steps;
    public Action? Update;

    internal FrameStep(Type type, Action? update) => (Type, Steps, Update) = (type, [], update);
    internal FrameStep(Type type, params FrameStep[] steps) => (Type, Steps) = (type, steps);
}
