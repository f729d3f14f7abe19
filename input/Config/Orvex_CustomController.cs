/*
 * Fixed ids, names and element numbers by which the on-screen controller is addressed.
 */
namespace Orvex.ZInput;

/// <summary>How the device library knows the controls on the screen.</summary>
public static class Orvex_CustomController
{
    public static class TouchController
    {
        public const int sourceId = 3, AxisMaxId = 5, ButtonMaxId = 1;
        public const string name = "TouchController", Tag = "touch";

        /// <summary>
        /// A readonly field, as a Guid cannot be a constant.
        /// </summary>
        public static readonly Guid typeGuid = new("dc60f87a-ef67-4a0e-8d0a-72d68b1faecf");

        public static class Axis
        {
            public const int Zoom = 0, Rotation_H = 1, Rotation_V = 2, Move_H = 3, Move_V = 4, Skill_H = 7, Skill_V = 8;
        }

        /// <summary>
        /// Buttons use 5 and 6, which the axes leave free, so no number means both.
        /// </summary>
        public static class Button
        {
            public const int Button1 = 5, Button2 = 6;
        }
    }
}
