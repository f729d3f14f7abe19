using Zproto;

namespace Orvex.ZGame;

/// <summary>Gives tools the data of the character as they are in use.</summary>
public interface ICharDataObtain
{
    /// <summary>Empty before the first scene.</summary>
    CharSerializeContainerArchive GetArchive { get; }
}
