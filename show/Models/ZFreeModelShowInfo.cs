/*
 * Edits the list of free mounts in the host's EModelCMountFree attribute. OnShow chooses by
 * ModelType: a normal record adds its model and OnStop takes it away; an action record with
 * LoadModel adds what the host's ModelActionMountComponent names, and one without it removes. All
 * edits go through Change, which works on a copy of the list and writes it back.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Something that hangs on the host.</summary>
public sealed class ZFreeModelShowInfo : ZShowInfo<ZFreeModelShowInfo, FreeModelShowData>
{
    protected override void OnShow()
    {
        if (Data.Share.ModelType == EShowFreeModelType.ENormal)
            addData();
        else if (Data.Share.ModelType == EShowFreeModelType.EAction && !Data.Share.LoadModel)
            removeData();
        else if (Data.Share.ModelType == EShowFreeModelType.EAction)
            checkOrAddData();
    }

    /// <summary>What an action brought stays until a record takes it.</summary>
    protected override void OnStop()
    {
        if (Data.Share.ModelType == EShowFreeModelType.ENormal)
            removeData();
    }

    /// <summary>
    /// Built anew from the record at each read, so what removeData looks for has the same fields as
    /// what a normal record added.
    /// </summary>
    FreeMountData Own => new(Data.Share.ModelType, Data.Share.Attach, Data.Share.ModelPath, Data.Share.Offset, Data.Share.Rotate, 1, EActionMountType.Default);

    void addData()
    {
        var mount = Own;
        if (mount.ModelType == EShowFreeModelType.EAction)
        {
            // Without a model or this component all fields are default, so the path is empty and
            // nothing is added below.
            var action = Host!.Model is { } model && model.PureComponents.Has<ModelActionMountComponent>() ? model.PureComponents.Get<ModelActionMountComponent>() : default;
            (mount.ModelPath, mount.MountPosition, mount.MountRotation, mount.MountScale, mount.ActionMountType) =
                (action.ModelPath, action.MountPosition, action.MountRotation, action.MountScale, action.MountType);
        }
        if (!string.IsNullOrEmpty(mount.ModelPath))
            Change(mount, static (mounts, mount) =>
            {
                mounts.Add(mount);
                return true;
            });
    }

    void removeData() => Change(Own, static (mounts, mount) => mounts.Remove(mount));

    void checkOrAddData()
    {
        // One mount of this type is enough, whichever model it has.
        if (Host!.GetAttr<ZList<FreeMountData>>(EAttrModelType.EModelCMountFree) is { } mounts)
            foreach (var mount in mounts)
                if (mount.ModelType == Data.Share.ModelType)
                    return;
        addData();
    }

    void Change(FreeMountData mount, Func<ZList<FreeMountData>, FreeMountData, bool> change)
    {
        var mounts = ZList<FreeMountData>.Rent();
        if (Host!.GetAttr<ZList<FreeMountData>>(EAttrModelType.EModelCMountFree) is { } present)
            foreach (var other in present)
                mounts.Add(other);
        // When Remove finds nothing the change gives false, and the attribute isn't set at all.
        if (change(mounts, mount))
            Host!.SetAttr(EAttrModelType.EModelCMountFree, mounts);
        ZList<FreeMountData>.Return(ref mounts!);
    }
}
