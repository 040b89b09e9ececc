using System.Numerics;

namespace Zorvik.Engine;

enum InputKind { Move, Down, Up, Leave, Wheel, KeyDown, KeyRepeat, KeyUp, Text, Lost }

/// <summary>One thing that the player did, as the host heard of it.</summary>
readonly record struct InputEvent(InputKind Kind, int Touch = Input.Mouse, int Button = 0, Vector2 Position = default,
    float Notches = 0, Key Key = Key.None, Key Place = Key.None, string Text = "");
