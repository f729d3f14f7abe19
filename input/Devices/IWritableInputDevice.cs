namespace Orvex.ZInput;

/// <summary>A device that code moves, such as controls on the screen.</summary>
public interface IWritableInputDevice : IInputDevice
{
    bool AllowExternalWrite { get; }

    /// <returns>False when nobody may write.</returns>
    bool TrySetButton(int elementId, bool isDown);

    /// <inheritdoc cref="TrySetButton"/>
    bool TrySetAxis(int elementId, float value);

    /// <inheritdoc cref="TrySetButton"/>
    bool TrySetVector2(int elementId, Vector2 value);
}
