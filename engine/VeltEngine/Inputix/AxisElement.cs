namespace Inputix;

public sealed class AxisElement(int id) : Element(id)
{
    const float Pressed = 0.5f;

    public float Value { get; private set; }

    /// <summary>Down from half of the way on.</summary>
    public ButtonElement AsButton { get; } = new(id);

    internal void Set(float value)
    {
        Value = value;
        AsButton.Set(value >= Pressed);
    }
}
