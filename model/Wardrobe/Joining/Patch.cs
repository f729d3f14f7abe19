namespace Orvex.ZGame;

/// <summary>Where blocks of a part go: into which texture, and where there, in eighths of the side and counted from the first row.</summary>
readonly record struct Patch(EAttrModelType Type, int Kind, uint Address, int X, int Y, int Width, int Height)
{
    public const int Details = 0, Colors = 1, Dyes = 2;
}
