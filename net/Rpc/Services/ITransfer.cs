namespace Quilmet.ZRpc;

/// <summary>The connection under an endpoint.</summary>
public partial interface ITransfer
{
    void Disconnect();
}
