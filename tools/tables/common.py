"""What the tables of several subjects share."""

import sys
from itertools import zip_longest
from pathlib import Path

CONTENT = Path(__file__).resolve().parents[2] / "content"
WEAPONS = ["sword", "bow", "dagger", "staff"]  # weapon classes 1 to 4
HOUR = 3600
DAY = 24 * HOUR
LAST_EVENT_YEAR = 2031


class Lookup(dict):
    """For a key that it lacks, the generator ends with a sentence that says so."""

    def __init__(self, name, entries):
        super().__init__(entries)
        self.name = name

    def __missing__(self, key):
        sys.exit(f"{self.name} in tools/tables has no entry for {key!r}.")


def numbered(rows):
    """Gives each row its position as its id."""
    return ({"id": position, **row} for position, row in enumerate(rows, 1))


def columns(patterns, lines, count, empty):
    """Spreads lines over numbered columns: columns(["key_#", "value_#"], [("hp", 5)], 2, ("", 0))."""
    assert len(lines) <= count
    return {
        pattern.replace("#", str(number)): cell
        for number, line in zip_longest(range(1, count + 1), lines, fillvalue=empty)
        for pattern, cell in zip(patterns, line)
    }


def neat(number, digits=2):
    """A whole number that reads as chosen by hand: 12345 becomes 12000."""
    return int(float(f"{round(number):.{digits}g}"))


def in_turn(choices, index):
    return choices[index % len(choices)]


def date_text(moment):
    return moment.strftime("%Y/%m/%d %H:%M:%S")
