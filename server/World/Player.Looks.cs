using Zproto;

namespace VexorServer.World;

// What others see of a character.
public sealed partial class Player
{
    /// <summary>What an outfit consists of. The client's table has a piece of each kind for every build and outfit.</summary>
    static readonly int[] clothes = [702, 711, 703, 712];

    int outfit = 1;

    /// <param name="gender">None changes nothing.</param>
    /// <param name="outfit">From 1 on.</param>
    public void Dress(EGender gender, int outfit)
    {
        if (gender == EGender.GenderNull)
            return;
        (Data.CharBase.Gender, this.outfit) = (gender, outfit);
    }

    FashionData Clothes()
    {
        var worn = new FashionData();
        worn.FashionInfos.AddRange(clothes.Select(kind => new FashionInfo { Slot = kind, FashionId = kind * 100 + (int)Data.CharBase.Gender * 10 + outfit }));
        return worn;
    }
}
