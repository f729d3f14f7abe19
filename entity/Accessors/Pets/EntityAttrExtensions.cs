/*
 * Stores and reads a pet's creation data directly in its component storage. A storage without
 * PurePetCreateInfoComponent ignores the write, and the Try methods return false for it.
 */
namespace Orvex.ZGame.Pure;

/// <summary>When a pet was called, and whether it always stays. Entities that are no pets do not know.</summary>
public static class EntityAttrExtensions
{
    public static void SetCreateInfo(this ZPureComponentStorage storage, long createTime, bool isResident)
    {
        if (storage.Has<PurePetCreateInfoComponent>())
            storage.Get<PurePetCreateInfoComponent>() = new() { CreateTime = createTime, IsResident = isResident };
    }

    public static bool TryGetCreateTime(this ZPureComponentStorage storage, out long createTime)
    {
        var known = storage.Has<PurePetCreateInfoComponent>();
        // The out value is -1 if the component is missing; 0 can come from one that was never
        // filled.
        createTime = known ? storage.Get<PurePetCreateInfoComponent>().CreateTime : -1;
        return known;
    }

    public static bool TryGetIsResident(this ZPureComponentStorage storage, out bool isResident)
    {
        var known = storage.Has<PurePetCreateInfoComponent>();
        // False here may mean not resident or not known; only the return value tells which.
        isResident = known && storage.Get<PurePetCreateInfoComponent>().IsResident;
        return known;
    }
}
