/*
 * A filter for one attribute whose parser is assigned from outside, by AttrValueType.
 */
namespace Orvex.ZGame;

public interface IAttrComponentConverter : IAttrFilter
{
    Type AttrValueType { get; }

    IAttrParser? AttrParser { get; set; }
}
