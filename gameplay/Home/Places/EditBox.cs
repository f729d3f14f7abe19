namespace Orvex.ZGame.Home;

/// <summary>A room for furniture.</summary>
/// <param name="foot">the middle of its floor</param>
/// <param name="size">width, depth and height</param>
readonly struct EditBox(Vector3 foot, Vector3 size)
{
    public bool Holds(Vector3 pos) => IsOver(pos) && pos.Y >= foot.Y && pos.Y <= foot.Y + size.Z;

    /// <summary>At whatever height.</summary>
    public bool IsOver(Vector3 pos) => MathF.Abs(pos.X - foot.X) <= size.X / 2 && MathF.Abs(pos.Z - foot.Z) <= size.Y / 2;
}
