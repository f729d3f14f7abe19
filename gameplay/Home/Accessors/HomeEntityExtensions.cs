namespace Orvex.ZGame.Home;

public static partial class HomeEntityExtensions
{
    /// <summary>Nobody hears of it once the furniture is gone.</summary>
    public static void SetPlantModel(this HouseItemEnt item, ZModel? model)
    {
        using var data = AttrComponentUtil.GetWriter<HouseItemFuncDataComponent>(item);
        data.Value.PlantModel = model;
    }
}
