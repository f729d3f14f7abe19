/*
 * Gives callers an object's server-decided state from its uuid and config row.
 */
namespace Orvex.ZGame;

public interface IServerStateEntityMgr
{
    ServerStateData GetServerStateData(long uuid, IEntityConfig row);
}
