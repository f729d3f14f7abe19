using Zproto;

namespace VexorServer.World;

// What others see of a character.
public sealed partial class Player
{
    /// <summary>From 1 on.</summary>
    public int Outfit { get; private set; } = 1;

    /// <param name="gender">None changes nothing.</param>
    public void Dress(EGender gender, int outfit)
    {
        if (gender == EGender.GenderNull)
            return;
        (Data.CharBase.Gender, Outfit) = (gender, outfit);
    }

    FashionData Clothes() => Looks.Outfit(Data.CharBase.Gender, Outfit);
}
