namespace Orvex.ZInput;

/// <summary>The device library's layouts of each kind of device.</summary>
public static class Layout
{
    public static class Joystick
    {
        public const int Default = 0;
    }

    public static class Keyboard
    {
        public const int Default = 0;
    }

    public static class Mouse
    {
        public const int Default = 0;
    }

    public static class CustomController
    {
        public const int Default = 0;
    }
}
