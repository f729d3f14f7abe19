using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>
/// Opens a component of an entity or model. How a change is announced is settled here: nobody hears of changes to one that is
/// still being made or has left.
/// </summary>
public static class AttrComponentUtil
{
    public static ZPureReader<T> GetReader<T>(ZPureEntity entity) where T : struct => entity.PureComponents.Read<T>();

    public static ZPureWriter<T> GetWriter<T>(ZPureEntity entity) where T : struct => Open<T>(entity, WriteNotify.Delay);

    public static ZPureWriter<T> GetWriterNotifyNow<T>(ZPureEntity entity) where T : struct => Open<T>(entity, WriteNotify.Now);

    public static ZPureWriter<T> GetWriterNotifyNo<T>(ZPureEntity entity) where T : struct => entity.PureComponents.Write<T>(WriteNotify.No);

    static ZPureWriter<T> Open<T>(ZPureEntity entity, WriteNotify notify) where T : struct =>
        entity.PureComponents.Write<T>(entity.PureComponents.Value.IsAlive ? notify : WriteNotify.No);
}
