/*
 * Matches parsers to converters by value type; the constructor does all the work, so converters
 * are ready once this object exists.
 */
using Orvex.ZGame.DI;
using VeltEngine.Container;

namespace Orvex.ZGame;

/// <summary>Gives each converter the parser for its type of value.</summary>
[RegisterService]
public sealed class AttrComponentConverterManager : IInitializable
{
    public AttrComponentConverterManager(
        IEnumerable<IAttrParser> parsers, IEnumerable<IAttrComponentConverter> converters, IEnumerable<IPackAttrComponentConverter> packConverters)
    {
        // Two parsers for one type make this throw, and a converter whose type has no parser makes
        // the lookups below throw.
        var parserByType = parsers.ToDictionary(parser => parser.AttrValueType);
        foreach (var converter in converters)
            converter.AttrParser = parserByType[converter.AttrValueType];
        foreach (var converter in packConverters)
            converter.AttrParser = parserByType[converter.AttrValueType];
    }

    public void Initialize() { }
}
