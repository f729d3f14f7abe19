/*
 * Marks physics objects as belonging to one manager and tells later whose they are. ManageObject
 * writes the mark into the object's user data, UnManageObject sets it back to 0, and the two
 * IsManagedBy overloads compare its upper 32 bits with a manager's id.
 */
namespace ZPhysx.Velt;

/// <summary>Ties an object to its manager: the manager's id in the upper half of its user data, a number of the manager's own below.</summary>
public static class PhysxManagerExtension
{
    /// <summary>
    /// Manager 3 with objectData 5 gives 0x0000000300000005. The word that was there before is
    /// replaced.
    /// </summary>
    public static void ManageObject<TObject>(this IPhysxManager manager, TObject sceneObject, uint objectData) where TObject : IUserDataHolder =>
        sceneObject.SetUserData((ulong)manager.ManagerId << 32 | objectData);

    public static void UnManageObject<TObject>(this IPhysxManager manager, TObject sceneObject) where TObject : IUserDataHolder
    {
        var data = sceneObject.GetUserData();
        // 0 means unmanaged, so releasing an object twice does no harm.
        if (data == 0)
            return;
        // Keeps one manager from wiping the mark of another.
        if (!manager.Owns(data))
            throw new InvalidOperationException("the object is not managed by this manager");
        sceneObject.SetUserData(0);
    }

    /// <summary>
    /// Looks the manager up by its type, and only when the id matches; otherwise manager is null.
    /// </summary>
    public static bool IsManagedBy<TManager>(this IUserDataHolder sceneObject, out TManager? manager) where TManager : class, IPhysxManager
    {
        var isMine = sceneObject.GetUserData() >> 32 == PhysxContext.GetManagerId<TManager>();
        manager = isMine ? PhysxContext.GetManager<TManager>() : null;
        return isMine;
    }

    public static bool IsManagedBy(this IUserDataHolder sceneObject, IPhysxManager manager) => manager.Owns(sceneObject.GetUserData());

    internal static bool Owns(this IPhysxManager manager, ulong userData) => userData != 0 && userData >> 32 == manager.ManagerId;
}
