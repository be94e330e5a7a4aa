#pragma once

// Keeps one kind of input off for a guide. It is given back once, and only if it was taken.
class InputHold {
public:
    explicit InputHold(void (*setEnabled)(bool)) : setEnabled(setEnabled) {}

    void Take() {
        isTaken = true;
        setEnabled(false);
    }
    void GiveBack() {
        if (isTaken) setEnabled(true);
        isTaken = false;
    }

private:
    void (*setEnabled)(bool);
    bool isTaken = false;
};
