using Orvex.Scripts.PathFinding;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Finds ways over land. One request at a time: a new one cancels the one before.</summary>
public interface IPathFindingService
{
    /// <summary>Never fails: the reply tells why there is no way.</summary>
    VeltTask<GetPathReply> GetPath(GetPathRequest request);

    void CancelRequest();
}
