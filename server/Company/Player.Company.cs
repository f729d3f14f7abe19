using VexorServer.Company;

namespace VexorServer.World;

// Who goes along with the character.
public sealed partial class Player
{
    const int CallFox = 401, Fox = 401;

    /// <summary>Seconds from the call until it is heard.</summary>
    const float Calling = 0.4f;

    Pet? pet;

    /// <summary>Skills that strike nobody.</summary>
    partial void OnCast(int skill)
    {
        if (skill == CallFox)
            Scene.After(Calling, CallPet);
    }

    /// <summary>It comes, or goes its own ways again.</summary>
    void CallPet()
    {
        if (pet == null)
            pet = new(this, Fox);
        else
        {
            pet.Leave();
            pet = null;
        }
    }
}
