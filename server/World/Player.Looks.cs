using Zproto;

namespace VexorServer.World;

// What others see of a character.
public sealed partial class Player
{
    int outfit = 1;

    /// <param name="gender">None changes nothing.</param>
    /// <param name="outfit">From 1 on.</param>
    public void Dress(EGender gender, int outfit)
    {
        if (gender == EGender.GenderNull)
            return;
        (Data.CharBase.Gender, this.outfit) = (gender, outfit);
    }

    FashionData Clothes() => Looks.Outfit(Data.CharBase.Gender, outfit);
}
