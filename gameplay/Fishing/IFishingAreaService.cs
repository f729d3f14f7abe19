using Orvex;

/// <summary>Tells sides of a fishing place.</summary>
public interface IFishingAreaService
{
    /// <param name="pos">from -1, all to the left, to 1</param>
    EFishingAreaPosType GetAreaPosType(float pos);
}
