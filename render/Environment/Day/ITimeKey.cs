namespace Halvor.Rendering;

/// <summary>A value at a time of the day.</summary>
interface ITimeKey
{
    float Time { get; }
}
