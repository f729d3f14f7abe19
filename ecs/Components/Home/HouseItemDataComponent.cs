namespace Orvex.ZGame.Home;

public struct HouseItemDataComponent
{
    /// <summary>0 until the server knows the item.</summary>
    public long ServerUuid;
    public long ClientUuid;
    public long GroupId;
    public bool IsSelected;
    public long HomeId;
    public EntityServerUpdateState ServerUpdateState;
    public EHouseItemEditType EditType;
}
