namespace Orvex.ZInput;

/// <summary>A device that code moves. Each write tells whether it was allowed.</summary>
public interface IWritableInputDevice : IInputDevice
{
    bool AllowExternalWrite { get; }

    bool TrySetButton(int elementId, bool isDown);
    bool TrySetAxis(int elementId, float value);
    bool TrySetVector2(int elementId, Vector2 value);
}
