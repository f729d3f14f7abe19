namespace Inputix;

/// <summary>The elements that every gamepad has, whatever its make.</summary>
public sealed class GamepadTemplate
{
    readonly Element?[] elements = new Element?[27];

    internal GamepadTemplate()
    {
        for (var id = 0; id < elements.Length; id++)
            elements[id] = id switch
            {
                0 or 1 or 2 or 3 or 11 or 13 => new AxisElement(id),
                // Whole sticks are read by their axes.
                23 or 24 or 25 => null,
                _ => new ButtonElement(id),
            };
    }

    /// <summary>
    /// Left stick 0 and 1, right stick 2 and 3, lower row of buttons 4 to 6 and upper row 7 to 9, left shoulder and trigger 10 and 11,
    /// right ones 12 and 13, centre 14 to 16 and 26, presses of the sticks 17 and 18, cross 19 to 22 clockwise from the top.
    /// </summary>
    public Element? GetElement(int id) => (uint)id < (uint)elements.Length ? elements[id] : null;

    internal void BeginFrame()
    {
        foreach (var element in elements)
            ButtonOf(element)?.BeginFrame();
    }

    internal void Press(int id, bool isDown) => (GetElement(id) as ButtonElement)?.Set(isDown);

    internal void Move(int id, float value) => (GetElement(id) as AxisElement)?.Set(value);

    internal void Rest()
    {
        for (var id = 0; id < elements.Length; id++)
        {
            Press(id, false);
            Move(id, 0);
        }
    }

    internal bool AnyButton()
    {
        foreach (var element in elements)
            if (ButtonOf(element) is { Value: true })
                return true;
        return false;
    }

    static ButtonElement? ButtonOf(Element? element) => element as ButtonElement ?? (element as AxisElement)?.AsButton;
}
