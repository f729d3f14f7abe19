namespace Orvex.ZInput;

/// <summary>Who held which controllers.</summary>
sealed class ControllerAssignmentSaveInfo
{
    public PlayerInfo?[]? players;

    public PlayerInfo? Find(int playerId) => players == null ? null : Array.Find(players, player => player?.id == playerId);

    public sealed class PlayerInfo
    {
        public int id;
        public bool hasKeyboard, hasMouse;
        public JoystickInfo?[]? joysticks;
    }

    public sealed class JoystickInfo
    {
        public Guid instanceGuid;
        public string? hardwareIdentifier;

        /// <summary>Links those of one record: each start of the game gives new ones.</summary>
        public int id;
    }
}
