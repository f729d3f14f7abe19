namespace Inputix;

/// <summary>Something on a gamepad that can be pressed or moved.</summary>
public abstract class Element(int id)
{
    public int Id => id;
}
