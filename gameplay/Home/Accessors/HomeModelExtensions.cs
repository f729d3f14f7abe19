namespace Orvex.ZGame.Home;

public static partial class HomeModelExtensions
{
    /// <summary>From where the model stands to the point that found a surface.</summary>
    public static Vector3 GetModelAdsorbPositionOffset(this ZModelHouseItem model) => model.GetModelAdsorbPointPosition() - model.ModelGoComp!.Position;
}
