import { useState } from 'react';

import { apiClient } from '@/api/client';
import { havingSeen } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { isOpen, type PortalBranch, type PortalSite } from '@/shared/portal';
import { useToldAround } from '@/ui/forms/unsavedPart';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';

import { PortalButton, PortalError, PortalField, PortalNote } from '../kit';

type Props = { branch: PortalBranch; portal?: PortalSite; onChanged: () => Promise<unknown> };

/** What people say of a branch, and what leads to its end. */
export function BranchReviews({ branch, portal, onChanged }: Props) {
  const { id: branchId, texts, state } = branch;
  const reviews = useLoaded(
    ['portal', 'reviews', branchId],
    () => apiClient.portalReviews(branchId),
    'Reviews didn’t open.',
  );
  // A comment that went with an approval stays in the field, and is not lost when the approval is.
  const [approved, setApproved] = useState('');
  const form = useForm({ comment: approved }, branchId);
  const comment = form.values.comment.trim();
  useUnsaved(form);
  useToldAround(form.isChanged);
  const reload = () => Promise.all([reviews.reload(), onChanged()]);

  const say = useAction(async () => {
    await form.save(() => apiClient.portalAddReview(branchId, { body: comment, decision: 'comment' }));
    sayAloud('Added');
    setApproved('');
    await reviews.reload();
  }, 'The comment was not saved.');
  const approve = useAction(async () => {
    const approval = { body: comment || 'Approved', decision: 'approve' as const };
    await apiClient.portalAddReview(branchId, havingSeen({ texts }, approval));
    setApproved(form.values.comment);
    await reload();
  }, 'The approval was not saved.');
  const merge = useAction(
    () => apiClient.portalMerge(branchId, { texts, isOpen: portal && isOpen(portal) }).finally(reload), // After a refusal, a colleague may have merged the branch.
    'The branch was not merged.',
  );
  const steps = together(say, approve, merge);

  return (
    <>
      <PortalField
        label="Comment"
        value={form.values.comment}
        onChangeText={(typed) => form.change({ comment: typed })}
      />
      <PortalError text={steps.error} loadError={reviews.error} />
      <PortalButton tone="outline" title="Comment" disabled={steps.running || comment === ''} onPress={say.run} />
      <PortalButton
        tone="outline"
        title="Approve"
        saves={approve}
        done="Approved"
        disabled={steps.running || state === 'merged'}
        onPress={approve.run}
      />
      <PortalButton
        title="Merge"
        saves={merge}
        done="Merged"
        disabled={steps.running || state !== 'approved'}
        onPress={merge.run}
      />
      {state === 'open' && <PortalNote text="It can be merged once somebody has approved its present texts." />}
      {reviews.data?.map(({ id, authorName, decision, body }) => (
        <PortalNote key={id} text={`${authorName}: ${decision} — ${body}`} />
      ))}
    </>
  );
}
