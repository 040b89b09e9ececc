/*
 * Drives a headless scene frame by frame and checks when tweens, delayed calls, routines and
 * posted work run, in which order, and when they stop. Before each test OpenScene builds a new
 * host with one owner node, whose Witness reports the moments of its life to heard. A test starts
 * its work, lets host.Run pass some frames and compares heard, or values set by callbacks, with
 * what is due by then. Scene time advances with host.Run, so expected numbers follow from the
 * count of frames.
 */
using System.Collections;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What happens later: tweens, delayed calls, routines and what other threads have done. A frame takes 0.1 seconds here.</summary>
public class TimeTests
{
    /// <summary>
    /// The Witness and the tests' own callbacks write into this one list, so its order is the order
    /// in which things ran.
    /// </summary>
    readonly List<string> heard = [];
    HeadlessHost host = null!;
    Component owner = null!;

    [SetUp]
    public void OpenScene()
    {
        heard.Clear();
        host = new() { FrameRate = 10 };
        owner = new Node("owner", host.Scene.Interface).Add(new Witness(moment => heard.Add(moment)));
        // The first frame runs here, and the Clear after it drops what the frame and the new owner
        // reported. Tests thus start with an empty list in a running scene.
        host.Run();
        heard.Clear();
    }

    Scene Scene => host.Scene;

    [Test]
    public void AnAwaitedResultArrivesInATick()
    {
        int thread = Environment.CurrentManagedThreadId;
        var answer = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        owner.Call("ask", 0, async () =>
        {
            string text = await answer.Task;
            heard.Add($"{text} {Environment.CurrentManagedThreadId == thread}");
        });
        host.Run();

        // Wait makes sure that the result is set before the next assertion, so only the missing
        // tick can hold the text back.
        Task.Run(() => answer.SetResult("done")).Wait();
        Assert.That(heard, Has.None.Contains("done"), "not before the tick");

        // NUnit repeats the delegate every 5 ms for up to 2 s, and each call runs a frame, since
        // the continuation may reach the scene a little after SetResult. True means that it went
        // on in the test's thread.
        Assert.That(() => { host.Run(); return heard; }, Has.Some.EqualTo("done True").After(2000, 5));
    }

    [Test]
    public void AFrameDoesThingsInItsOrder()
    {
        Scene.Post(() => heard.Add("post"));
        owner.Run(Steps());
        owner.Call("call", 0, () => heard.Add("call"));
        owner.Animate(0, 1, 0, _ => heard.Add("tween"));
        // The owner lives until the frame is over, so its LateFrame still comes before Hide and
        // Destroy.
        owner.Node.Destroy(atFrameEnd: true);
        host.Run();
        Assert.That(string.Join(", ", heard), Is.EqualTo("Frame, post, step, call, tween, LateFrame, Hide, Destroy"));

        IEnumerator Steps()
        {
            // Run executes the steps up to here at once. Without this yield, "step" would be heard
            // before "Frame".
            yield return null;
            heard.Add("step");
        }
    }

    [Test]
    public void HiddenThingsGoOnAndDestroyedOnesEnd()
    {
        int calls = 0, frames = 0;
        float value = 0;
        owner.Node.Active = false;
        owner.Call("call", 0.1f, () => calls++);
        owner.Call("call", 0.5f, () => calls++);
        owner.Animate(0, 10, 1, v => value = v);
        owner.Run(Count());
        host.Run(3);
        // After 0.3 s only the call due at 0.1 s has come, the tween is at 10 × 0.3 = 3, and the
        // routine has counted once at its start and once in each of 3 frames.
        Assert.That((calls, value, frames), Is.EqualTo((1, 3f, 4)).Using<float>((a, b) => MathF.Abs(a - b) < 0.001f));

        owner.Node.Destroy();
        // These frames lead to 0.8 s, past the second call, so unchanged numbers show that call,
        // tween and routine ended with the node.
        host.Run(5);
        Assert.That((calls, value, frames), Is.EqualTo((1, 3f, 4)).Using<float>((a, b) => MathF.Abs(a - b) < 0.001f));

        IEnumerator Count()
        {
            for (;;)
            {
                frames++;
                yield return null;
            }
        }
    }

    [Test]
    public void DelayedCallsWaitUnderTheirNameUntilCancelled()
    {
        owner.Call("shot", 0.2f, () => heard.Add("shot"));
        owner.Call("shot", 0.3f, () => heard.Add("late shot"));
        owner.Call("flight", 0.3f, () => heard.Add("flight"));
        // After 0.2 s the first shot is heard while the second still waits: calls of one name do
        // not replace each other.
        host.Run(2);
        Assert.That((owner.Pending("shot"), heard.Contains("shot")), Is.EqualTo((true, true)));

        owner.Cancel("shot");
        Assert.That((owner.Pending("shot"), owner.Pending("flight")), Is.EqualTo((false, true)));

        host.Run(2);
        Assert.That((heard.Contains("late shot"), heard.Contains("flight")), Is.EqualTo((false, true)));
    }

    [Test]
    public void ARoutineWaitsForWhatItsStepsYield()
    {
        bool open = false;
        var tween = Scene.Animate(0, 1, 0.2f, _ => { });
        var routine = owner.Run(Steps());
        var reached = new List<string>();
        for (int frame = 0; frame < 8; frame++)
        {
            // Notes the last entry before each frame. It is "begin" at first, as Run starts the
            // steps at once, and then LateFrame, because routines go on earlier in a frame than
            // that.
            reached.Add(heard[^1]);
            open = frame >= 4;
            host.Run();
        }

        Assert.That(string.Join(", ", reached), Is.EqualTo("begin, LateFrame, LateFrame, LateFrame, LateFrame, LateFrame, LateFrame, LateFrame"));
        Assert.That(heard.Where(e => !e.Contains("Frame")), Is.EqualTo(new[] { "begin", "tween over", "inner", "0.2 s later", "open" }));
        Assert.That(routine.Done, Is.True);

        IEnumerator Steps()
        {
            heard.Add("begin");
            // A routine can wait for a tween to end, for another enumerator to run through, for a
            // number of seconds, or for a function to return true.
            yield return tween;
            heard.Add("tween over");
            yield return Inner();
            heard.Add("0.2 s later");
            yield return () => open;
            heard.Add("open");
        }

        IEnumerator Inner()
        {
            heard.Add("inner");
            yield return 0.2f;
        }
    }

    [Test]
    public void StepsEndWithTheirOwner()
    {
        owner.Run(Steps());
        host.Run(2);
        Assert.That(heard, Is.EqualTo(new[] { "Hide", "Destroy", "cleaned up" }));

        IEnumerator Steps()
        {
            try
            {
                owner.Node.Destroy();
                // Inner never begins, because its owner is gone. The routine is disposed instead,
                // and that runs the finally block.
                yield return Inner();
            }
            finally
            {
                heard.Add("cleaned up");
            }
        }

        IEnumerator Inner()
        {
            heard.Add("inner");
            yield break;
        }
    }

    [Test]
    public void TweensPlayInTurnAndTogether()
    {
        float x = -1, y = -1;
        var tween = Scene.InTurn(
            Scene.Together(Scene.Animate(0, 10, 0.2f, v => x = v), Scene.Animate(0, 1, 0.4f, v => y = v, Ease.InQuad)),
            Scene.Animate(10, 0, 0.2f, v => x = v).Then(() => heard.Add("back"))).Then(() => heard.Add("end"));
        var way = new List<string>();
        for (int i = 0; i < 8; i++)
        {
            host.Run();
            way.Add(FormattableString.Invariant($"{x:0.#}/{y:0.##}"));
        }

        // After 0.1 s x is half way to 10 and y is at 0.25² = 0.06. The first part lasts as long
        // as its longer tween, 0.4 s, so x rests at 10 until the second part takes it back.
        Assert.That(string.Join(" ", way), Is.EqualTo("5/0.06 10/0.25 10/0.56 10/1 5/1 0/1 0/1 0/1"));
        Assert.That(heard.Where(e => !e.Contains("Frame")), Is.EqualTo(new[] { "back", "end" }));
        Assert.That(tween.Playing, Is.False);

        // Two tweens set x, and after Rewind the start of the earlier one must stand: 0, not 10.
        tween.Rewind();
        host.Run();
        Assert.That((x, y, tween.Playing), Is.EqualTo((0f, 0f, false)));

        tween.Play();
        host.Run(2);
        Assert.That((x, tween.Playing), Is.EqualTo((10f, true)));
    }

    [Test]
    public void EveryPartOfASequenceReachesItsEnd()
    {
        float x = 0;
        // The last part is just one frame long, so a rounding error in the time left for it could
        // stop x short of 1 and leave its Then uncalled.
        Scene.InTurn(Scene.Animate(0, 1, 0.3f, _ => { }), Scene.Animate(0, 1, 0.1f, v => x = v).Then(() => heard.Add("end")));
        host.Run(5);
        Assert.That((x, heard.Contains("end")), Is.EqualTo((1, true)), "0.3 + 0.1 - 0.3 is a little less than 0.1");
    }

    [Test]
    public void ATweenMayBeginAgainAtItsEnd()
    {
        int steps = 0;
        Tween pulse = null!;
        // Each round lasts one frame and restarts from its own end. Twenty steps in twenty frames
        // mean that a new round waits for the next frame.
        pulse = Scene.Animate(0, 1, 0.1f, _ => steps++).Then(() => pulse.Play());
        host.Run(20);
        Assert.That(steps, Is.EqualTo(20));
    }

    [Test]
    public void TwoTweensMayCompleteEachOther()
    {
        Tween left = null!, right = null!;
        // Each setter completes the other tween, which sets its last value and so calls back. Both
        // ends must be heard once, without endless recursion.
        left = Scene.Animate(0, 1, 1, _ => right.Kill(complete: true)).Then(() => heard.Add("left"));
        right = Scene.Animate(0, 1, 1, _ => left.Kill(complete: true)).Then(() => heard.Add("right"));
        host.Run();
        Assert.That(heard.Where(e => !e.Contains("Frame")), Is.EquivalentTo(new[] { "left", "right" }));
    }

    /// <summary>
    /// One of two frames brings the value to 5. A plain kill leaves it there without calling Then;
    /// completing takes it to 10 and calls it.
    /// </summary>
    [TestCase(false, 5, ExpectedResult = "5 ")]
    [TestCase(true, 10, ExpectedResult = "10 then")]
    public string KilledATweenStaysOrIsCompleted(bool complete, float _)
    {
        float x = 0;
        string then = "";
        Scene.Animate(0, 10, 0.2f, v => x = v).As("move").Then(() => then = "then");
        host.Run();
        Scene.Kill("move", complete);
        host.Run(3);
        return $"{x} {then}";
    }

    [Test]
    public void WhatBelongsToSomeoneEndsWithHimAlsoInAGroup()
    {
        float gone = 0, killed = 0, other = 0;
        var doomed = new Node("doomed", Scene.Interface).Add(new Witness(_ => { }));
        var end = Scene.Animate(0, 10, 1, v => killed = v).As("wave");
        var group = Scene.Together(doomed.Animate(0, 10, 1, v => gone = v), end, Scene.Animate(0, 10, 1, v => other = v)).Then(() => heard.Add("over"));
        host.Run(2);
        doomed.Node.Destroy();
        Scene.Kill("wave");
        host.Run(2);
        Assert.That((gone, killed, other), Is.EqualTo((2f, 2f, 4f)).Using<float>((a, b) => MathF.Abs(a - b) < 0.001f));
        Assert.That((end.Playing, group.Playing), Is.EqualTo((false, true)));

        // This makes 11 frames, one more than the remaining part needs for its 1 s, so rounding
        // cannot delay the end.
        host.Run(7);
        Assert.That((heard.Contains("over"), group.Playing), Is.EqualTo((true, false)));
    }

    /// <summary>
    /// Eases differ half way, so where b is 0.5 the values may lie 0.6 apart, while both ends must
    /// fit to 0.0001.
    /// </summary>
    [Test]
    public void EveryEaseBeginsAtTheStartAndEndsAtTheEnd([Values] Ease ease) =>
        Assert.That((ease.At(0), ease.At(1), ease.At(0.5f)), Is.EqualTo((0f, 1f, 0.5f)).Using<float>((a, b) => MathF.Abs(a - b) < (b == 0.5f ? 0.6f : 0.0001f)));

    [Test]
    public void TimeStandsStillAtScale0()
    {
        float x = 0;
        Scene.Animate(0, 10, 1, v => x = v);
        Scene.TimeScale = 0;
        host.Run(5);
        Assert.That(x, Is.Zero);

        Scene.TimeScale = 2;
        // Two frames at double speed are 0.4 s, and 10 × 0.4 = 4. Had the five frames at scale 0
        // counted, x would be larger.
        host.Run(2);
        Assert.That(x, Is.EqualTo(4).Within(0.001));
    }

    [Test]
    public void AMistakeIsReportedOnceAndTheFrameGoesOn()
    {
        var reports = new List<string>();
        void Keep(string text, string stack, LogKind kind) => reports.Add($"{kind} {text}");
        // The event is static, so the finally block has to remove Keep, or it would go on
        // listening during later tests.
        EngineLog.Written += Keep;
        try
        {
            new Node("broken", Scene.Interface).Add(new Witness(moment =>
            {
                // This throws in both moments of all five frames, yet each message may appear only
                // once in reports.
                if (moment is "Frame" or "LateFrame") throw new InvalidOperationException($"broken {moment}");
            }));
            var after = new Node("after", Scene.Interface).Add(new Witness(moment => heard.Add("after " + moment)));
            owner.Call("call", 0, () => throw new FormatException("broken call"));
            Scene.Animate(0, 1, 1, _ => throw new FormatException("broken tween"));
            Scene.Post(() => throw new FormatException("broken post"));
            host.Run(5);

            Assert.That(heard.Count(e => e == "after LateFrame"), Is.EqualTo(5));
            Assert.That(reports, Is.EquivalentTo(new[]
            {
                "Exception InvalidOperationException: broken Frame", "Exception InvalidOperationException: broken LateFrame",
                "Exception FormatException: broken post",
                "Exception FormatException: broken call", "Exception FormatException: broken tween",
            }));
        }
        finally
        {
            EngineLog.Written -= Keep;
        }
    }
}
