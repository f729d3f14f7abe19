namespace Orvex.ZGame.Home;

public interface IHousingItemBuildService
{
    /// <param name="buildGroup">kinds of furniture that are built one after the other</param>
    EHousingItemBuildState GetBuildState(int buildGroup);
}
