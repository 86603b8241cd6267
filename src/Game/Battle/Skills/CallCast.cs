namespace Quillmark;

/// <summary>A cast that summons several units of a kind. Smoke rises at each place, even if the field is full.</summary>
public abstract class CallCast(int slot, float call, float end, Arrival how = Arrival.Entering, string? smoke = null) : SkillEffect
{
    protected const string Smoke = "BOSS_GoblinGuard_zhaohuan";

    protected virtual int Count => Int(1);
    protected virtual int Kind => Int(0);

    protected override Steps Act()
    {
        Play(slot);
        Begin();
        yield return At(call);
        Land();
        for (var i = 0; i < Count; i++)
        {
            var place = Place(i);
            var unit = Summon(Kind, place, how, Facing(i));
            Puff(place);
            if (unit != null)
                Welcome(unit);
        }
        Close();
        yield return At(end);
        HandOver();
    }

    protected abstract Vector3 Place(int index);

    /// <summary>Null for the direction in which the side marches.</summary>
    protected virtual Quaternion? Facing(int index) => null;

    protected virtual void Begin() { }

    /// <summary>Commits the cast. Casts that can be cancelled until their end override it.</summary>
    protected virtual void Land() => Commit();

    protected virtual void Puff(Vector3 place)
    {
        if (smoke != null)
            ShowHit(smoke, place);
    }

    protected virtual void Welcome(BattleUnit unit) { }
    protected virtual void Close() { }
    protected virtual void HandOver() { }
}
