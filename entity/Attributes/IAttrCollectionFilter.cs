using Zproto;

namespace Orvex.ZGame;

/// <summary>Takes those of the server's records that belong into components instead of the store.</summary>
public interface IAttrCollectionFilter
{
    /// <returns>false if the record was taken</returns>
    bool Next(IAttrHost host, Attr attr);

    /// <inheritdoc cref="Next"/>
    bool NextMap(IAttrHost host, MapAttr attr);
}
