/*
 * Returns the homeland info to its pool when the component is disposed.
 */
namespace Orvex.ZGame.Home;

public partial struct PlayerHomeComponent : IDisposable
{
    public void Dispose() => Zproto.HomelandBaseInfo.Return(ref HomelandBaseInfo);
}
