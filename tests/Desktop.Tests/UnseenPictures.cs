using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Tests read the screens, and nobody sees their pictures: to decode them would take half of the time.</summary>
[SetUpFixture]
public sealed class UnseenPictures
{
    [OneTimeSetUp]
    public void Use() => Picture.AreUnseen = true;
}
