/*
 * Puts the accessory of an action into a model's right hand and takes it out again. tryMount looks
 * up the table rows, works out path, place and scale, writes them to the model's mount attribute
 * and, if there is a path, adds an entry to its list of free mounts. tryUnmount blanks the
 * attribute and removes the entry. Both edit the list through Change, which works on a rented
 * copy.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

// What an action puts into the hand.
partial class ModelActionEmoteSystem
{
    const string RightHand = "ap_r_weapon01_point";
    const float LeastSize = 0.1f, MostSize = 10, Hundredth = 0.01f;

    static void tryMount(ZModel model)
    {
        ref readonly var action = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        if (action.MountId == 0 || !EmoteAccessoryTableBase.Rows.TryGetValue(action.MountId, out var thing))
            return;
        var type = (EActionMountType)thing.Type;
        // MountSize counts hundredths. With a DefaultSize of 20 the limits here are 2 and 200, so
        // 3000 means 30 and a scale of 1.5, while 50000 is cut to 200 and a scale of 10.
        var (path, size, least, most) = (type == EActionMountType.Default ? thing.ModelPath : "", thing.DefaultSize, thing.DefaultSize * LeastSize, thing.DefaultSize * MostSize);
        if (type == EActionMountType.Fish)
        {
            if (!FishingTableBase.Rows.TryGetValue(action.MountId, out var fish) || !ModelSpecialTableBase.Rows.TryGetValue(fish.ModelId, out var body))
                return;
            (path, size) = (body.Skeleton, size > 0 ? size : fish.DefaultSize);
            (least, most) = RangeOf(fish, size);
        }
        // The size comes from another player.
        var scale = action.MountSize != 0 && size > 0 ? Math.Clamp(action.MountSize * Hundredth, least, most) / size : 1;
        var (position, rotation) = (At(thing.Postion), At(thing.Rotation));
        model.SetAttrModelActionMount(path, position, rotation, scale, type);
        if (!string.IsNullOrEmpty(path))
            Change(model, things => things.Add(new(EShowFreeModelType.EAction, RightHand, path, position, rotation, scale, type)));

        static Vector3 At(NumberArray numbers) => numbers.Length < 3 ? default : new(numbers[0], numbers[1], numbers[2]);
    }

    static void tryUnmount(ZModel model)
    {
        model.SetAttrModelActionMount(null, default, default, 0, EActionMountType.Default);
        Change(model, things => things.Remove(new() { ModelType = EShowFreeModelType.EAction }));
    }

    static void Change(ZModel model, Action<ZList<FreeMountData>> change)
    {
        var known = model.GetAttr<ZList<FreeMountData>>(EAttrModelType.EModelCMountFree);
        var things = ZList<FreeMountData>.Rent((known?.Count ?? 0) + 1);
        if (known != null)
            ZListUtils.AddRange(things, known);
        change(things);
        // An unchanged count means that nothing was added or removed, so the attribute is not
        // written.
        if (things.Count != (known?.Count ?? 0))
            model.SetAttr(EAttrModelType.EModelCMountFree, things);
        ZList.Return(ref things!);
    }

    static (float Least, float Most) RangeOf(FishingTableBase fish, float usual)
    {
        // Starting from the usual size keeps least at or below most, even for a fish without
        // sizes; Math.Clamp throws otherwise.
        var (least, most) = (usual, usual);
        for (var i = 0; i < fish.Size.Length; i++)
            for (var j = 0; j < fish.Size[i].Length; j++)
                (least, most) = (MathF.Min(least, fish.Size[i][j]), MathF.Max(most, fish.Size[i][j]));
        return (least, most);
    }
}
