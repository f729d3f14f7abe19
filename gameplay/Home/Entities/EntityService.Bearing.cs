using Orvex.Utility;
using ZPhysx;
using ZPhysx.Velt;

namespace Orvex.ZGame.Home;

// What stands or hangs on chosen pieces goes with them, and is kept or taken back with them.
partial class EntityService
{
    readonly HashSet<long> borne_ = [];

    public int ChosenCount => SelectedEntitySet.Count - borne_.Count;

    void TakeAlong()
    {
        // A partition takes its shelf along, and that its lamp.
        int before;
        do
        {
            before = SelectedEntitySet.Count;
            foreach (var items in HouseItemDict.Values)
                foreach (var uuid in items)
                    if (!SelectedEntitySet.Contains(uuid) && IsOnChosen(uuid))
                    {
                        borne_.Add(uuid);
                        Select(uuid);
                    }
        }
        while (SelectedEntitySet.Count > before);
        borne_.IntersectWith(SelectedEntitySet);
    }

    /// <summary>With the piece that bears it all, which has come to another wall.</summary>
    void TurnBorne(Vector3 pivot, Quaternion turn)
    {
        foreach (var uuid in borne_)
            if (GetModel(uuid) is { } model)
            {
                model.SetModelDragPosition(pivot + turn * (model.GetModelDragPosition() - pivot));
                model.SetModelDragRotation(turn * model.GetModelDragRotation());
            }
    }

    /// <summary>Somebody else has taken it away, maybe in the midst of a drag. What stood on it is chosen now.</summary>
    void GoOnWithout(long uuid)
    {
        if (borne_.Count > 0 && ChosenCount == 0)
        {
            borne_.Clear();
            TellSelected();
        }
        if (gesture_.Piece == uuid)
            (gesture_.Piece, gesture_.Grip) = (SelectedEntitySet.FirstOrDefault(left => !borne_.Contains(left)), default);
        // Several that are dragged go on round the middle that all had.
        if (ChosenCount < 2 || !gesture_.IsDrag)
            PlaceDragController();
    }

    bool IsOnChosen(long uuid)
    {
        if (GetEntity(uuid, false) is not { Model: ZModelHouseItem model } item || model.PureComponents.Get<ModelDisplayComponent>().AdsorbTag == 0)
            return false;
        var count = PhysxContext.DefaultScene.OverlapSphere(item.TryGetAttrGoPosition(), Touching, ZLayerUtils.LAYER_MASK_HOME_ADSORB, false, behind_);
        for (var i = 0; i < count; i++)
            if (ZColliderMgr.Instance.TryGetUuidByCollider(behind_[i]!, out var bearer) && SelectedEntitySet.Contains(bearer))
                return true;
        return false;
    }
}
