namespace Orvex.ZGame;

/// <summary>Fills one component from several attributes, with a filter for each.</summary>
public interface IAttrFilterProvider
{
    IEnumerable<IAttrFilter> AttrFilters { get; }
}
